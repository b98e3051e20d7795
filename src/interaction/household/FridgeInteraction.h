#pragma once

#include "interaction/TriggerEventBaseClass.h"
#include "items/chests/ItemDropChances.h"

/// Has something to eat now and then.
class FridgeInteraction : public TriggerEventBaseClass {
    COMPONENT(FridgeInteraction, TriggerEventBaseClass);

  public:
    std::string itemID;                    ///< its cooldown
    ItemDropChances itemDrop;
    std::vector<std::string> rumahScenes;  ///< works in these scenes only

    void Execute() override;

  private:
    bool CanDropReward();
    void GiveReward();
};
