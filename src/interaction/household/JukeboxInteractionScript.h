#pragma once

#include "core/MusicHold.h"
#include "engine/audio/Sounds.h"
#include "interaction/TriggerEventBaseClass.h"

namespace engine {
class Collider;
class ParticleEmitter;
}  // namespace engine

struct JukeboxMusic {
    RECORD(JukeboxMusic);
    Vec2 timeRange{0};  ///< hours from and until; may reach over midnight
    SoundName bgmID;
};

/// Plays one piece in place of the area's music: which one depends on the hour.
class JukeboxInteractionScript : public TriggerEventBaseClass {
    COMPONENT(JukeboxInteractionScript, TriggerEventBaseClass);

  public:
    Ref<Collider> coll;                      ///< off while it plays, so that nobody can use it
    std::vector<JukeboxMusic> musicList;
    std::vector<SoundName> fallbackMusicID;  ///< one of these at other hours
    Ref<Object> musicPlayingParticle;        ///< shown from the first piece on; its emitters follow the music

    void Execute() override;

  protected:
    void OnStarted() override;  ///< keeps the outline's own colour

  private:
    std::string ChooseTrack() const;
    void TrackEnded();
    std::vector<Ref<ParticleEmitter>> particles;
    MusicHold playing;
};
