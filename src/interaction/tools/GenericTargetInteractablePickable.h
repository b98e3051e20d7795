#pragma once

#include "interaction/tools/TargetInteractablePickableBaseClass.h"

/// A target whose effect is set in data.
class GenericTargetInteractablePickable : public TargetInteractablePickableBaseClass {
    COMPONENT(GenericTargetInteractablePickable, TargetInteractablePickableBaseClass);

  public:
    Event<> OnInteracted;
    void Interacted(std::optional<int>) override { OnInteracted(); }
};
