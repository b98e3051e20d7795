#pragma once

#include "interaction/tools/TargetInteractablePickableBaseClass.h"

/// A target whose effect is set in data.
class GenericTargetInteractablePickable : public TargetInteractablePickableBaseClass {
    COMPONENT(GenericTargetInteractablePickable, TargetInteractablePickableBaseClass);

  public:
    Event<> OnBegun;  ///< the tool is on its way
    Event<> OnInteracted;
    void Begun() override { OnBegun(); }
    void Interacted(std::optional<int>) override { OnInteracted(); }
};
