#include "quests/triggers/OnTriggerGetQuestItem.h"

DESCRIBE(OnTriggerGetQuestItem) {
    FIELDS(itemsToAdd, OnInteracted);
}

void OnTriggerGetQuestItem::Execute() {
    TriggerEventBaseClass::Execute();
    for (const ItemToAddRemove& item : itemsToAdd) item.Add(AddItemToEnum::QuestBag);
    OnInteracted();
}
