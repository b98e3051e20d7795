#pragma once

#include "engine/audio/Sounds.h"
#include "engine/World.h"

using namespace engine;

/// Plays a named effect when an event calls it.
class PlaySFXScript : public Component {
    COMPONENT(PlaySFXScript, Component);

  public:
    SoundName sfxAudioID;
    bool isPlay3DAudio = false;  ///< from its own place

    void PlaySFX();
};
