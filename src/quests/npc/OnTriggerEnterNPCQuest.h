#pragma once

#include "interaction/TriggerEventBaseClass.h"

class NPCQuestScript;

/// Talks to somebody who has quests.
class OnTriggerEnterNPCQuest : public TriggerEventBaseClass {
    COMPONENT(OnTriggerEnterNPCQuest, TriggerEventBaseClass);

  public:
    Ref<NPCQuestScript> questScript;
    int needEmptyInventorySlot = 0;  ///< in the bag, for the next talk only
    Event<> OnInteracted;            ///< listeners added by code hear it once

    void Execute() override;
};
