#pragma once

#include "interaction/TriggerEventBaseClass.h"

/// A place to save the game.
class OnTriggerSave : public TriggerEventBaseClass {
    COMPONENT(OnTriggerSave, TriggerEventBaseClass);

  public:
    void Execute() override;
};
