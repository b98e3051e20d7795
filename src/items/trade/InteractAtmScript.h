/*
 * Declares a trigger that overrides Execute and holds no data of its own.
 */
#pragma once

#include "interaction/TriggerEventBaseClass.h"

/// The machine itself.
class InteractAtmScript : public TriggerEventBaseClass {
    COMPONENT(InteractAtmScript, TriggerEventBaseClass);

  public:
    void Execute() override;
};
