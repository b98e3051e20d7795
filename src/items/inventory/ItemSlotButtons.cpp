/*
 * Defines where the slot buttons differ from their base: a hotbar button may take its item in
 * hand, and a chest button reads from the open chest.
 */
#include "items/inventory/ItemSlotButtons.h"

#include "items/chests/ChestSceneInstance.h"
#include "player/PickupPlaceScript.h"
#include "player/PlayerScript.h"

DESCRIBE(BagItemSlotButtonScript) {}
DESCRIBE(QuestBagItemSlotButtonScript) {}
DESCRIBE(ChestItemSlotButtonScript) {}

DESCRIBE(HotbarButtonScript) {
    FIELDS(selectedImg);
}

void HotbarButtonScript::SetSelected(bool isSelected) {
    if (selectedImg) selectedImg->SetActive(isSelected);
}

void HotbarButtonScript::Choose() {
    // One class serves two uses: where slots can be rearranged, the tap goes to the base and its
    // swapping.
    if (isClickableToMove) return BaseItemSlotButtonScript::Choose();
    PlayerScript::Instance()->pickupScript->TrySwitchItem(ItemSlotIndex(), false, true);
}

// ItemSlotType answers GlobalBag here, so the base lookup would read the bag. The result points
// into the chest's vector and is null when no chest is open or the index is out of range.
ItemDataRuntime* ChestItemSlotButtonScript::RuntimeItemData() const {
    Ref<Chest> chest = ChestSceneInstance::Instance()->CurrChessSelected();
    if (!chest) return nullptr;
    std::vector<ItemDataRuntime>& list = chest->ListChestItem();
    return ItemSlotIndex() >= 0 && ItemSlotIndex() < int(list.size()) ? &list[size_t(ItemSlotIndex())] : nullptr;
}
