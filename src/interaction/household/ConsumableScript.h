/*
 * Food whose health is added when the eating animation ends, followed by an event for whatever
 * else should happen.
 */
#pragma once

#include "interaction/tools/InteractablePickableWithAnimBaseClass.h"

/// Food: eaten from the hand.
class ConsumableScript : public InteractablePickableWithAnimBaseClass {
    COMPONENT(ConsumableScript, InteractablePickableWithAnimBaseClass);

  public:
    int consumableHealth = 0;
    Event<> OnConsumed;

    void Interact() override;
    void AnimEventDoneInteract() override;
};
