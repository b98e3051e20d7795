/*
 * Declares a trigger event that refers to the basketball game its Execute override starts.
 */
#pragma once

#include "interaction/TriggerEventBaseClass.h"

class MinigameBasketSystem;

class InteractMinigameBasket : public TriggerEventBaseClass {
    COMPONENT(InteractMinigameBasket, TriggerEventBaseClass);

  public:
    Ref<MinigameBasketSystem> basketSystem;
    void Execute() override;
};
