/*
 * Gives a random item when used in a listed scene, provided the bag has room and the cooldown is
 * over. A refusal shows a notice that fits its cause. CooldownManager keeps the waiting time under
 * itemID, so fridges with the same id share it.
 */
#include "interaction/household/FridgeInteraction.h"

#include "core/sound/AudioManager.h"
#include "events/CooldownManager.h"
#include "interaction/building/BuildItem.h"
#include "items/InventoryManager.h"
#include "ui/PopupTextManager.h"

DESCRIBE(FridgeInteraction) {
    FIELDS(itemID, itemDrop, rumahScenes);
}

void FridgeInteraction::Execute() {
    TriggerEventBaseClass::Execute();
    Ref<TopPopupNotifier> notices = PopupTextManager::Instance()->topPopup;
    // An empty list refuses every scene.
    if (std::find(rumahScenes.begin(), rumahScenes.end(), TheWorld().ActiveScene().name) == rumahScenes.end()) {
        notices->AddNotify("cant-interact-here");
        return;
    }
    bool isFull = InventoryManager::Instance()->CheckInventoryIsFull(InventoryManager::InventoryTypeEnum::GlobalBag);
    // The bag must be tested first: CanDropReward starts the cooldown, and a full bag would
    // otherwise cost the player the wait without an item.
    if (!isFull && CanDropReward()) {
        GiveReward();
    } else {
        notices->AddNotify(isFull ? "popup-inventory-full" : "interact-item-fail");
        AudioManager::Instance()->PlaySFX("Duck Fail");
    }
}

// Not a plain question: a true answer has already started the next cooldown, so call it only when
// the reward follows.
bool FridgeInteraction::CanDropReward() {
    Ref<CooldownManager> cooldowns = CooldownManager::Instance();
    if (!cooldowns->IsCooldownDone(itemID)) return false;
    cooldowns->StartCooldown(itemID);
    return true;
}

void FridgeInteraction::GiveReward() {
    Asset<BuildSystem::BuildItem> item = itemDrop.GetRandomItem();
    if (!item) return;
    AudioManager::Instance()->PlaySFX("buy-item");
    InventoryManager::Instance()->AddItem(item);
    PopupTextManager::Instance()->itemObtainPopup->AddNotify(item->ItemSprite());
}
