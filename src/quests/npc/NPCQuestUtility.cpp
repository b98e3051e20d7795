/*
 * Switches the parts of a character on and off for the scripts that run quests and chats. The
 * small setters each handle one part and know nothing of a quest's state, which the caller has to
 * supply. ShowQuest and HideAll combine them for sign and map icon, so that both tell the same.
 */
#include "quests/npc/NPCQuestUtility.h"

#include "characters/NPCRigSystem.h"
#include "interaction/generic/OnTriggerGiveItem.h"
#include "interaction/generic/OnTriggerPayMoney.h"
#include "quests/npc/NPCQuestCanvasScript.h"
#include "quests/npc/OnTriggerEnterNPCQuest.h"

DESCRIBE(NPCQuestUtility) {
    FIELDS(interactionTrigger, canvas, giveItemInteraction, payMoneyInteraction, mapIcon, npcLookRigScript);
    OPERATIONS(SetInteractionTrigger, SetQuestCanvas, SetMapIcon, SetActiveGiveItemInteraction,
               SetActivePayMoneyInteraction, SetEmptyInventorySlotRequired);
}

void NPCQuestUtility::SetInteractionTrigger(bool isActive) {
    if (interactionTrigger) interactionTrigger->SetActive(isActive);
}
void NPCQuestUtility::SetQuestCanvas(bool isActive) {
    if (canvas) canvas->object()->SetActive(isActive);
}
void NPCQuestUtility::SetMapIconInProgress(const std::string& questID) {
    if (!mapIcon) return;
    mapIcon->object()->SetActive(true);
    // With an empty id the icon appears with the marker it had before.
    if (!questID.empty()) mapIcon->SetQuestOnProgress(questID);
}
void NPCQuestUtility::SetMapIcon(bool isAvailable) {
    if (!mapIcon) return;
    mapIcon->object()->SetActive(isAvailable);
    if (isAvailable) mapIcon->SetQuestAvailable();
}
void NPCQuestUtility::SetMapIconFinished(const std::string&) {
    // Only makes the icon visible. Its finished marker comes from its own QuestFinished.
    if (mapIcon) mapIcon->object()->SetActive(true);
}
void NPCQuestUtility::SetActiveGiveItemInteraction(bool isActive) {
    if (giveItemInteraction) giveItemInteraction->object()->SetActive(isActive);
}
void NPCQuestUtility::SetActivePayMoneyInteraction(bool isActive) {
    if (payMoneyInteraction) payMoneyInteraction->object()->SetActive(isActive);
}
void NPCQuestUtility::SetEmptyInventorySlotRequired(int slots) {
    if (!interactionTrigger) return;
    if (Ref<OnTriggerEnterNPCQuest> talk = interactionTrigger->Get<OnTriggerEnterNPCQuest>()) talk->needEmptyInventorySlot = slots;
}

void NPCQuestUtility::ShowQuest(const std::string& idInProgress) {
    // Picks the marker but doesn't activate the canvas object, while the map icon is activated
    // below. After HideAll, SetQuestCanvas(true) is needed too.
    if (canvas) idInProgress.empty() ? canvas->SetQuestAvailable() : canvas->SetQuestOnProgress(idInProgress);
    idInProgress.empty() ? SetMapIconAvailable() : SetMapIconInProgress(idInProgress);
}

// The hand-over objects stay as they are; NPCQuestScript::OfferNothing switches them off
// separately.
void NPCQuestUtility::HideAll() {
    SetInteractionTrigger(false);
    SetQuestCanvas(false);
    SetMapIconInactive();
}
