#pragma once

#include "interaction/tools/TargetInteractablePickableBaseClass.h"

/// What the watering can works on: soil, a fire.
class WateringInteract : public TargetInteractablePickableBaseClass {
    COMPONENT(WateringInteract, TargetInteractablePickableBaseClass);

  public:
    Event<> onInteract;  ///< each time water hits it
    void Interacted(std::optional<int>) override { onInteract(); }
};
