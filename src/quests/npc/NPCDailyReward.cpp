/*
 * Hands out one random item from a list, at most once between two sleeps of the player. Talk picks
 * the cutscene by the claim flag, ClaimReward sets that flag once the item is in the bag, and the
 * sleep event clears it.
 */
#include "quests/npc/NPCDailyReward.h"

#include "core/CoreExtension.h"
#include "core/GameManager.h"
#include "interaction/building/BuildItem.h"
#include "items/InventoryManager.h"
#include "quests/dialogue/QuestDialogScript.h"
#include "ui/PopupTextManager.h"

DESCRIBE(NPCDailyReward) {
    FIELDS(rewardList, dialogueScript);
    OPERATIONS(Talk, ClaimReward);
}

void NPCDailyReward::OnCreated() { GameManager::Instance()->OnPlayerSleep.Add(this, &NPCDailyReward::ResetClaimState); }

void NPCDailyReward::Talk() {
    alreadyClaim ? dialogueScript->StartAnyEndingCutscene() : dialogueScript->StartAnyStartingCutscene();
}

void NPCDailyReward::ClaimReward() {
    if (alreadyClaim || rewardList.empty()) return;
    const Asset<BuildSystem::BuildItem>& reward = CoreExtension::GetRandomItem(rewardList);
    int lost = 0;
    InventoryManager::Instance()->AddItem(reward, InventoryManager::InventoryTypeEnum::GlobalBag, ItemSourceChangeEnum::System, 1, "", &lost);
    // With a full bag the flag stays unset, so the player can make room and claim again on the
    // same day.
    if (lost > 0) return PopupTextManager::Instance()->Refuse("popup-inventory-full");
    alreadyClaim = true;
    PopupTextManager::Instance()->itemObtainPopup->AddNotify(reward->ItemSprite(), -1);
}
