#pragma once

#include "interaction/building/BuildItem.h"
#include "interaction/tools/Gunting.h"

namespace engine {
class ParticleEmitter;
}

/// A customer's hair, once: the scissors make an item of it.
class CustomerHairCutInteract : public GuntingInteractable {
    COMPONENT(CustomerHairCutInteract, GuntingInteractable);

  public:
    Ref<Object> hair;
    Ref<ParticleEmitter> cutFx;
    Asset<BuildSystem::BuildItem> hairItem;

    /// Refused while the bag is full.
    void OnHairCut();
};
