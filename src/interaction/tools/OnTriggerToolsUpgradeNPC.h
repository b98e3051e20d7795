#pragma once

#include "interaction/TriggerEventBaseClass.h"

/// The smith who makes tools better and sews larger bags.
class OnTriggerToolsUpgradeNPC : public TriggerEventBaseClass {
    COMPONENT(OnTriggerToolsUpgradeNPC, TriggerEventBaseClass);

  public:
    Ref<Object> closeUpCameraObject;  ///< looks at them while the screen is open
    void Execute() override;
};
