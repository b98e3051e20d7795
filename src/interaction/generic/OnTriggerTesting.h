#pragma once

#include "interaction/TriggerEventBaseClass.h"

/// Tells the log that it was used.
class OnTriggerTesting : public TriggerEventBaseClass {
    COMPONENT(OnTriggerTesting, TriggerEventBaseClass);

  public:
    void Execute() override;
};
