// Something in the scene that makes sounds.
#pragma once

#include "engine/Asset.h"
#include "engine/Component.h"
#include "engine/audio/AudioClip.h"
#include "engine/audio/Mixer.h"

namespace engine {

/// Without a sound device everything runs the same: a clip still takes its time and ends.
/// Plays in real time whatever the game's clock does, unless `pausesWithGame`.
class AudioSource : public Component {
    COMPONENT(AudioSource, Component);

  public:
    Asset<AudioClip> clip;
    float volume = 1;        ///< 0..1
    float pitch = 1;         ///< 2 is an octave up and twice as fast
    bool loop = false;
    bool playOnStart = false;  ///< each time it is enabled
    bool pausesWithGame = false;
    /// 0 sounds the same everywhere, 1 comes from the object's place.
    float spatialBlend = 0;
    float minDistance = 1;   ///< full volume up to here, in metres
    float maxDistance = 50;  ///< silent from here on
    int priority = 128;      ///< when too much sounds at once, lower numbers stay audible
    MixerGroup group = MixerGroup::SFX;

    /// Plays the clip from its start. Needs an enabled component on an active object, as all playing does.
    void Play();
    void PlayClip(Asset<AudioClip> newClip);  ///< sets the clip and plays it
    void Stop();      ///< the one-shots too
    void Pause();
    void Resume();    ///< nothing when it wasn't paused
    /// Plays over whatever plays, with the source's volume, pitch and place of each moment.
    void PlayOneShot(const Asset<AudioClip>& oneShot, float volumeScale);
    void PlayOnce(Asset<AudioClip> oneShot) { PlayOneShot(oneShot, 1); }
    /// True while the clip sounds; neither paused nor ended. One-shots don't count.
    bool IsPlaying() const;
    bool IsPaused() const;
    float PlaybackTime() const;  ///< seconds into the clip
    void SetPlaybackTime(float seconds);
    void SetVolume(float newVolume) { volume = newVolume; }
    void SetPitch(float newPitch) { pitch = newPitch; }
    void SetLoop(bool loops) { loop = loops; }

    /// A clip that sounds once at a place and leaves nothing behind; heard as from a source with these distances.
    static Ref<AudioSource> PlayAt(const Asset<AudioClip>& clip, Vec3 position, float volume = 1, float minDistance = 1,
                                   float maxDistance = 50);

  protected:
    void OnEnabled() override;
    void OnDisabled() override;

  private:
    int voice_ = 0;  ///< that of the clip; 0 when it doesn't play
    float startAt_ = 0;
};

/// Where the scene is heard from: the one enabled last. Without any, sounds with a place are silent.
class AudioListener : public Component {
    COMPONENT(AudioListener, Component);

  protected:
    void OnEnabled() override;
    void OnDisabled() override;
};

}  // namespace engine
