#pragma once

#include "interaction/TriggerEventBaseClass.h"
#include "quests/executions/ItemToAddRemove.h"

/// Gives items into the quest bag: all, or none when there isn't room for all.
class OnTriggerGetQuestItem : public TriggerEventBaseClass {
    COMPONENT(OnTriggerGetQuestItem, TriggerEventBaseClass);

  public:
    std::vector<ItemToAddRemove> itemsToAdd;
    Event<> OnInteracted;

    void Execute() override;
};
