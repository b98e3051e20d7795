/*
 * Compares what the player holds with a list of wanted items and, if it fits, hands it to
 * listeners and takes it away. The same check serves callers who only want to know and the
 * exchange itself. A misfit, an empty hand included, fires the refusal event and shows a notice if
 * one is set.
 */
#include "interaction/generic/OnTriggerGiveItem.h"

#include "interaction/building/BuildItem.h"
#include "interaction/IItemProperties.h"
#include "player/PickupPlaceScript.h"
#include "player/PlayerScript.h"
#include "ui/PopupTextManager.h"

DESCRIBE(OnTriggerGiveItem) {
    FIELDS(requiredItems, requiredItemProperties, OnItemGiven, OnGameObjectGiven, OnNotEnoughItems,
           notTheRequiredItemStringID, immediateDestroyGivenItem);
    OPERATIONS(CheckAndGiveItem);
}

void OnTriggerGiveItem::Execute() {
    TriggerEventBaseClass::Execute();
    CheckAndGiveItem();
}

bool OnTriggerGiveItem::CheckItem() const {
    Asset<BuildSystem::BuildItem> item;
    Ref<Object> object;
    return CheckItem(item, object);
}

// Without a player this returns before touching the outputs, so they keep what the caller passed
// in.
bool OnTriggerGiveItem::CheckItem(Asset<BuildSystem::BuildItem>& heldItem, Ref<Object>& heldObj) const {
    if (!PlayerScript::HasInstance()) return false;
    Ref<PickupPlaceScript> hand = PlayerScript::Instance()->pickupScript;
    heldItem = hand->GetCurrHeldItemData();
    heldObj = hand->GetCurrHeldItem();
    if (!heldItem) return false;
    bool isRequired = std::any_of(requiredItems.begin(), requiredItems.end(), [&](const auto& required) {
        return required && required->ItemID() == heldItem->ItemID();
    });
    if (!isRequired || requiredItemProperties.empty()) return isRequired;
    // Once properties are demanded, a held object that cannot report its own is refused, even if
    // its id matches.
    Ref<IItemProperties> state = heldObj ? heldObj->Get<IItemProperties>() : nullptr;
    return state && std::find(requiredItemProperties.begin(), requiredItemProperties.end(),
                              state->GetItemProperties()) != requiredItemProperties.end();
}

void OnTriggerGiveItem::CheckAndGiveItem() {
    Asset<BuildSystem::BuildItem> item;
    Ref<Object> object;
    if (!CheckItem(item, object)) {
        OnNotEnoughItems();
        if (!notTheRequiredItemStringID.empty()) {
            PopupTextManager::Instance()->topPopup->AddNotify(notTheRequiredItemStringID);
        }
        return;
    }
    OnItemGiven(item);
    OnGameObjectGiven(object);
    // Comes after both events, so that listeners get the object while it is still in the hand.
    // With the flag off, it is up to them to remove it.
    if (immediateDestroyGivenItem) PlayerScript::Instance()->pickupScript->DestroyCurrHeldItem();
}
