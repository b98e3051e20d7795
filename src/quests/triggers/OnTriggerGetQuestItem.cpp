/*
 * Gives a set of items after one check for their sum, then raises OnInteracted.
 */
#include "quests/triggers/OnTriggerGetQuestItem.h"

#include "items/InventoryManager.h"
#include "ui/PopupTextManager.h"

DESCRIBE(OnTriggerGetQuestItem) {
    FIELDS(itemsToAdd, OnInteracted);
}

void OnTriggerGetQuestItem::Execute() {
    TriggerEventBaseClass::Execute();
    int units = 0;
    for (const ItemToAddRemove& item : itemsToAdd) units += item.amount;
    // Asked before the first item is added: amounts of 2 and 3 need room for 5.
    if (InventoryManager::Instance()->CheckInventoryIsFull(InventoryManager::InventoryTypeEnum::QuestBag, units)) {
        return PopupTextManager::Instance()->Refuse("popup-inventory-full");
    }
    for (const ItemToAddRemove& item : itemsToAdd) item.Add(AddItemToEnum::QuestBag);
    OnInteracted();
}
