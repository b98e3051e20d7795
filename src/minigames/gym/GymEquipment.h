#pragma once

#include "engine/World.h"
#include "engine/render/ModelRenderer.h"

using namespace engine;

/// What whoever starts the gym game brings along for it.
struct GymEquipment {
    Ref<Object> gymCamera;  ///< where it is seen from
    Ref<Object> gymObject;  ///< the barbell, with an Animator; may carry a PlayerHandSkin
    Ref<ModelRenderer> lying;     ///< where it lies when nobody lifts it; may be absent
    std::function<void()> onWon;  ///< at once, before it is shown
    bool isUsingFade = true;
};
