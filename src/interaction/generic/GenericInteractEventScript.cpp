/*
 * Fires an event set in data when an object is used, and builds on that a find that pays out once.
 * When the game is initialized, the find looks for its marker in the save and switches its object
 * off if it is there. Using it fires the event, shows the optional popup and then checks the bag.
 * Past that check come the marker, the rewards, their display, the save request and the switching
 * off, in that order.
 */
#include "interaction/generic/GenericInteractEventScript.h"

#include "core/GameManager.h"
#include "core/sound/AudioManager.h"
#include "engine/physics/Collider.h"
#include "interaction/building/BuildItem.h"
#include "items/DataManager.h"
#include "items/InventoryManager.h"
#include "persistence/OfflineDataManager.h"
#include "player/PlayerInteractScript.h"
#include "player/PlayerScript.h"
#include "ui/GameUIScreensManager.h"
#include "ui/OneTimePopUpManagers.h"
#include "ui/PopupTextManager.h"

DESCRIBE(GenericInteractEventScript) {
    FIELDS(onInteract, coll);
}

DESCRIBE(GenericInteractOnlyOneTimeScript) {
    FIELDS(easterEggID, rewardData, _useRewardClaimScreen, showOneTimePopUp, oneTimePopUpType);
}

void GenericInteractEventScript::OnStarted() {
    if (!coll) coll = Get<Collider>();
}

void GenericInteractEventScript::Execute() {
    TriggerEventBaseClass::Execute();
    onInteract();
}

void GenericInteractOnlyOneTimeScript::OnStarted() {
    GenericInteractEventScript::OnStarted();
    GameManager::WaitUntilInitialize(this, [this] { CheckSave(); });
}

bool GenericInteractOnlyOneTimeScript::WasFound() const {
    return OfflineDataManager::Instance()->HasMarker(easterEggID);
}

void GenericInteractOnlyOneTimeScript::CheckSave() {
    if (WasFound()) object()->SetActive(false);
}

void GenericInteractOnlyOneTimeScript::Execute() {
    if (WasFound()) return;
    GenericInteractEventScript::Execute();
    onInteract();  // its listeners count on two calls
    if (PlayerScript::HasInstance()) PlayerScript::Instance()->playerInteractScript->ClearAllTriggerEvents();

    if (showOneTimePopUp) OneTimePopUpManagers::Instance()->TryShowPopUp(oneTimePopUpType);
    using Bag = InventoryManager::InventoryTypeEnum;
    // Rewards that need no slot skip the bag check, so a full bag does not hold them back.
    int slots = SlotsNeeded(rewardData);
    if (slots > 0 && InventoryManager::Instance()->CheckInventoryIsFull(Bag::GlobalBag, slots)) {
        // Leaving before the marker is added keeps the object active, so it can be tried again
        // once there is room.
        return PopupTextManager::Instance()->Refuse("popup-inventory-not-enough");
    }

    Ref<OfflineDataManager> hub = OfflineDataManager::Instance();
    hub->AddMarker(easterEggID);
    AudioManager::Instance()->PlaySFX("Easter Egg");
    for (const RewardData& reward : rewardData) reward.ReceiveReward(false);
    if (_useRewardClaimScreen) {
        GameUIScreensManager::Instance()->OpenRewardScreen(rewardData);
    } else {
        AnnounceRewards();
    }
    // Asked for after the marker and the rewards are in, so that a save made from here on can hold
    // both.
    hub->MarkSaveIsRequired();
    object()->SetActive(false);
}

void GenericInteractOnlyOneTimeScript::AnnounceRewards() {
    Ref<ObtainNotifier> entries = PopupTextManager::Instance()->itemObtainPopup;
    for (const RewardData& reward : rewardData) {
        if (reward.RewardType == RewardTypeEnum::Lp) {
            entries->AddNotify(MoneyType::Lp, reward.RewardAmount);
        } else if (reward.RewardType == RewardTypeEnum::Crystal) {
            entries->AddNotify(MoneyType::Crystal, reward.RewardAmount);
        } else if (reward.RewardType == RewardTypeEnum::Item) {
            Asset<BuildSystem::BuildItem> item = DataManager::Instance()->GetBuildItemData(reward.RewardID);
            // One entry per unit: an amount of 3 shows the sprite three times. An id without item
            // data shows none.
            for (int i = 0; item && i < int(reward.RewardAmount); ++i) entries->AddNotify(item->ItemSprite());
        }
    }
}
