#pragma once

#include "interaction/TriggerEventBaseClass.h"

/// Below a ladder, across its rungs: the button that offers it, for those who have no key to hold.
class OnTriggerClimbLadder : public TriggerEventBaseClass {
    COMPONENT(OnTriggerClimbLadder, TriggerEventBaseClass);

  public:
    void Execute() override;
};
