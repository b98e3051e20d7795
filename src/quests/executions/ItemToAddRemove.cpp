/*
 * Turns one item entry of a quest's data into calls on the player's inventory. Both directions
 * first look the ID up in the DataManager and stop when it is unknown. Add fills one bag and can
 * show a notice of what arrived, while Remove goes through the bags that the entry selects.
 */
#include "quests/executions/ItemToAddRemove.h"

#include "interaction/building/BuildItem.h"
#include "items/DataManager.h"
#include "items/InventoryManager.h"
#include "ui/PopupTextManager.h"

DESCRIBE(ItemToAddRemove) {
    FIELDS(itemID, amount, itemProperty, showPopUpWhenAdd, addItemTo, removeAllInstanceOfItems, removeItemFrom);
}

using Bag = InventoryManager::InventoryTypeEnum;

void ItemToAddRemove::Add(AddItemToEnum to) const {
    Asset<BuildSystem::BuildItem> item = DataManager::Instance()->GetBuildItemData(itemID);
    if (!item) return;
    int lost = 0;
    InventoryManager::Instance()->AddItem(item, to == AddItemToEnum::Bag ? Bag::GlobalBag : Bag::QuestBag,
                                          ItemSourceChangeEnum::System, amount, amount == 1 ? itemProperty : "", &lost);
    // Counts what really arrived: of 5 given with 2 lost it shows 3, and with all 5 lost it shows
    // nothing.
    if (showPopUpWhenAdd && lost < amount) {
        PopupTextManager::Instance()->itemObtainPopup->AddNotify(item->ItemSprite(), float(amount - lost));
    }
}

void ItemToAddRemove::Remove() const {
    if (!DataManager::Instance()->GetBuildItemData(itemID)) return;
    const std::pair<RemoveItemFromEnum, Bag> bags[] = {{RemoveItemFromEnum::Bag, Bag::GlobalBag},
                                                       {RemoveItemFromEnum::Hotbar, Bag::Hand},
                                                       {RemoveItemFromEnum::QuestBag, Bag::QuestBag}};
    for (const auto& [from, bag] : bags) {
        if (removeItemFrom != RemoveItemFromEnum::All && removeItemFrom != from) continue;
        if (removeAllInstanceOfItems) {
            InventoryManager::Instance()->DestroyItemTypeAll(itemID, bag, ItemSourceChangeEnum::System);
        } else {
            // The amount is asked of each selected bag anew: 2 with All can take up to 6 from the
            // three.
            InventoryManager::Instance()->DestroyItem(itemID, bag, ItemSourceChangeEnum::System, amount);
        }
    }
}
