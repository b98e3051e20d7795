#pragma once

#include "engine/World.h"

namespace engine {
class ParticleEmitter;
}
using namespace engine;

class NPCAyamWFC;

/// The dancing chicken. Each gift makes it go until the player has slept, and dance faster; the last one makes it angry.
class EasterEggAyam : public Component {
    COMPONENT(EasterEggAyam, Component);

  public:
    std::string easterEggID = "easter-egg-ayam-WFC";
    float maxGiftPoint = 5;
    Ref<NPCAyamWFC> npc;
    Ref<ParticleEmitter> npcDespawnParticle;
    Ref<Object> interaction;  ///< gives something

    void Gift();
    void DeactivateChicken();

  protected:
    void OnStarted() override;

  private:
    void UpdateChickenVisual();
    void CheckForChickenState();
    float _currentGiftPoint = 0;
};
