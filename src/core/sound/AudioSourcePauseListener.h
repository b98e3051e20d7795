#pragma once

#include "engine/audio/AudioSource.h"
#include "engine/World.h"

using namespace engine;

/// Pauses a sound while a screen pauses the game.
class AudioSourcePauseListener : public Component {
    COMPONENT(AudioSourcePauseListener, Component);

  public:
    Ref<AudioSource> audioSource;  ///< the one on its object when unset

    void SetAudioPaused(bool paused);

  protected:
    void OnStarted() override;

  private:
    void PauseListener() { SetAudioPaused(true); }
    void UnpauseListener() { SetAudioPaused(false); }
    bool isPlaying = false;  ///< it did when the game was paused
};
