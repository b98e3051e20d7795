/*
 * Raises genericEvent unless the bag lacks the slots asked for; the number isn't used up, so it
 * applies to each try, and 0 skips the check.
 */
#include "quests/triggers/OnTriggerEnterEventQuest.h"

#include "items/InventoryManager.h"
#include "ui/PopupTextManager.h"

DESCRIBE(OnTriggerEnterEventQuest) {
    FIELDS(genericEvent, needEmptyInventorySlot);
}

void OnTriggerEnterEventQuest::Execute() {
    TriggerEventBaseClass::Execute();
    if (needEmptyInventorySlot > 0 &&
        InventoryManager::Instance()->CheckInventoryIsFull(InventoryManager::InventoryTypeEnum::GlobalBag, needEmptyInventorySlot)) {
        return PopupTextManager::Instance()->topPopup->AddNotify("popup-inventory-full");
    }
    genericEvent();
}
