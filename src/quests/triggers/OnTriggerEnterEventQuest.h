#pragma once

#include "interaction/TriggerEventBaseClass.h"

/// Does what its event says, when the player has room for what comes of it.
class OnTriggerEnterEventQuest : public TriggerEventBaseClass {
    COMPONENT(OnTriggerEnterEventQuest, TriggerEventBaseClass);

  public:
    Event<> genericEvent;
    int needEmptyInventorySlot = 0;  ///< in the bag

    void Execute() override;
};
