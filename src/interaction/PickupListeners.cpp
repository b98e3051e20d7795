/*
 * Passes the held item on to listeners of two kinds, which turn it into events. The base
 * subscribes to the player's hand while enabled, and once the game is initialised it reports what
 * is already held. The derived classes only judge the item, in HeldItemChanged, which gets null
 * for an empty hand.
 */
#include "interaction/PickupListeners.h"

#include "core/GameManager.h"
#include "interaction/building/BuildItem.h"
#include "player/PickupPlaceScript.h"
#include "player/PlayerScript.h"

DESCRIBE(HeldItemListener) {}

DESCRIBE(PickupListener) {
    FIELDS(activateOnlyOnHoldingPlaceableItem, activateForAllPlaceableTypes, activateForPlaceableType, onPickup);
}

DESCRIBE(SpecificItemPickupListener) {
    FIELDS(itemsList, OnHoldingSpecifiedItem, OnNotHoldingSpecifiedItem);
}

void HeldItemListener::OnEnabled() {
    Listen();
}

void HeldItemListener::OnDisabled() {
    StopListening();
}

void HeldItemListener::Listen() {
    // Both OnEnabled and OnStarted lead here, so an earlier subscription is dropped to avoid
    // hearing each change twice.
    StopListening();
    if (PlayerScript::HasInstance()) {
        PlayerScript::Instance()->pickupScript->OnPickupBuildItem.Add(this, &HeldItemListener::Changed);
    }
}

void HeldItemListener::StopListening() {
    if (PlayerScript::HasInstance()) {
        PlayerScript::Instance()->pickupScript->OnPickupBuildItem.Remove(this, &HeldItemListener::Changed);
    }
}

void HeldItemListener::OnStarted() {
    GameManager::WaitUntilInitialize(this, [this] {
        if (!PlayerScript::HasInstance()) return;
        // The player may not have existed when this was enabled, so it tries again, unless it was
        // disabled during the wait.
        if (IsRunning()) Listen();
        HeldItemChanged(PlayerScript::Instance()->pickupScript->GetCurrHeldItemData());
    });
}

void PickupListener::HeldItemChanged(Asset<BuildSystem::BuildItem> item) {
    // An empty hand gives false before the item is read.
    onPickup(item && (!activateOnlyOnHoldingPlaceableItem || !item->cantBePlaced) && FitsPlaceableType(*item));
}

bool PickupListener::FitsPlaceableType(const BuildSystem::BuildItem& item) const {
    if (activateForAllPlaceableTypes) return true;
    switch (activateForPlaceableType) {
        // Ground is whatever belongs neither on a wall nor on a ceiling; Table below asks its own
        // flag and ignores those two.
        case PlaceableItemTypeEnum::Ground: return !item.isWallObject && !item.isCeilingObject;
        case PlaceableItemTypeEnum::Wall: return item.isWallObject;
        case PlaceableItemTypeEnum::Ceiling: return item.isCeilingObject;
        case PlaceableItemTypeEnum::Table: return !item.notPlaceableOnTable;
    }
    return false;
}

void SpecificItemPickupListener::HeldItemChanged(Asset<BuildSystem::BuildItem> item) {
    // An empty hand or an empty list counts as not holding. One of the two events fires on each
    // change, even if the answer is the same as before.
    bool holdsOne = item && std::find(itemsList.begin(), itemsList.end(), item->ItemID()) != itemsList.end();
    (holdsOne ? OnHoldingSpecifiedItem : OnNotHoldingSpecifiedItem)();
}
