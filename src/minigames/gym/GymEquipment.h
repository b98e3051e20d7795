#pragma once

#include "engine/World.h"

using namespace engine;

/// What whoever starts the gym game brings along for it.
struct GymEquipment {
    Ref<Object> gymCamera;  ///< where it is seen from
    Ref<Object> gymObject;  ///< the barbell, with an Animator; may carry a PlayerHandSkin
    bool isUsingFade = true;
};
