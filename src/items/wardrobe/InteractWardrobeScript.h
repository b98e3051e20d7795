/*
 * Declares a trigger that replaces Execute and adds no state.
 */
#pragma once

#include "interaction/TriggerEventBaseClass.h"

/// The piece of furniture.
class InteractWardrobeScript : public TriggerEventBaseClass {
    COMPONENT(InteractWardrobeScript, TriggerEventBaseClass);

  public:
    void Execute() override;
};
