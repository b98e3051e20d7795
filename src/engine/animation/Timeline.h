// A cutscene as data: who is there when, what they do, which camera shows it, what is heard and what it sets off.
#pragma once

#include <string>
#include <vector>

#include "engine/Asset.h"
#include "engine/animation/AnimationClip.h"
#include "engine/audio/Sounds.h"

namespace engine {

/// `on` names who a track is about: a name out of the player's bindings, or else a path below the player's object.

/// The object is active within its spans, and inactive outside them.
struct ActivityTrack {
    RECORD(ActivityTrack);
    std::string on;
    std::vector<Vec2> spans;  ///< [from, to] in seconds; one that lasts to the end stays active after it
};

struct TimelineClip {
    RECORD(TimelineClip);
    float at = 0;       ///< seconds
    Asset<AnimationClip> clip;
    float length = 0;   ///< seconds; 0: until the next clip of the track or the end
    float blend = 0.2f; ///< seconds, out of what the actor did before
    float speed = 1;
};

struct ClipTrack {
    RECORD(ClipTrack);
    std::string on;
    std::vector<TimelineClip> clips;
};

/// From this moment on the scene camera is active, and the one before it is not.
struct CameraCut {
    RECORD(CameraCut);
    float at = 0;
    std::string camera;  ///< as `on`; empty: none any more
    float blend = 0;     ///< seconds
};

struct SoundCue {
    RECORD(SoundCue);
    float at = 0;
    SoundName sound;
};

struct TimelineSignal {
    RECORD(TimelineSignal);
    float at = 0;  ///< beyond the end: at the end
    std::string signal;
    bool always = false;  ///< fires even when it is skipped; the last one does so anyway
};

class Timeline : public DataAsset {
    DATA_ASSET(Timeline, DataAsset);

  public:
    float length = 1;  ///< seconds
    std::vector<ActivityTrack> activity;
    std::vector<ClipTrack> clips;
    std::vector<CameraCut> cameras;
    std::vector<SoundCue> sounds;
    std::vector<TimelineSignal> signals;
};

}  // namespace engine
