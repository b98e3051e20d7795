// Moves the player to another place in the scene behind a short fade.
#pragma once

#include "engine/audio/AudioSource.h"
#include "engine/World.h"

using namespace engine;

class TeleportPlayerScript : public Component {
    COMPONENT(TeleportPlayerScript, Component);

  public:
    float fadeInDur = 0.25f, fadeOutDur = 0.25f;  ///< seconds; of CustomTeleport, as are the delays
    float fadeInDelay = 0, fadeOutDelay = 0;
    Ref<AudioSource> audioSource;
    Asset<AudioClip> teleportSFX;
    Ref<Object> targetTeleport;
    Event<> OnTeleport;

    void Teleport();
    void CustomTeleport(Ref<Object> target);
    void PlaySfx();
    void StopSfx();
};
