/*
 * Lets a talk through to the quest script only when the bag has the room asked for.
 */
#include "quests/npc/OnTriggerEnterNPCQuest.h"

#include "items/InventoryManager.h"
#include "quests/npc/NPCQuestScript.h"
#include "ui/PopupTextManager.h"

DESCRIBE(OnTriggerEnterNPCQuest) { FIELDS(questScript, needEmptyInventorySlot, OnInteracted); }

void OnTriggerEnterNPCQuest::Execute() {
    TriggerEventBaseClass::Execute();
    if (!questScript) return;
    if (needEmptyInventorySlot > 0 &&
        InventoryManager::Instance()->CheckInventoryIsFull(InventoryManager::InventoryTypeEnum::GlobalBag, needEmptyInventorySlot)) {
        return PopupTextManager::Instance()->topPopup->AddNotify("popup-inventory-full");
    }
    // Cleared only once the talk goes through, so a refused one keeps its demand. Clearing before
    // the talk lets a demand made during it stand for the next.
    needEmptyInventorySlot = 0;
    questScript->InteractQuestNPC();
    OnInteracted();
    OnInteracted.RemoveListeners();
}
