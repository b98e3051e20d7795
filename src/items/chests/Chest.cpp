/*
 * Gives a chest its item operations, while the items themselves lie in a list that
 * ChestSceneInstance keeps under the chest's id. Each call fetches that list through Slots and
 * lets ItemSlots do the work. Adding, destroying and moving pass through Raise, which marks the
 * save as required and then tells the listeners which slot changed.
 */
#include "items/chests/Chest.h"

#include "interaction/building/BuildItem.h"
#include "items/chests/ChestSceneInstance.h"
#include "persistence/OfflineDataManager.h"

DESCRIBE(Chest) {
    FIELDS(_chestID, _maxSlotAmount);
    OPERATIONS(OpenChest);
}

void Chest::OpenChest() {
    ChestSceneInstance::Instance()->OpenChest(this);
}

ItemSlots& Chest::Slots() const {
    return ChestSceneInstance::Instance()->GetListChestItem(*this);
}

// Builds the callback that ItemSlots gets for changed slots. The member pointer picks which of the
// chest's events is fired. The callback holds a plain this, so it must not outlive the chest.
ItemSlots::Changed Chest::Raise(SlotEvent Chest::*event, ItemSourceChangeEnum source) {
    return [this, event, source](int slot) {
        OfflineDataManager::Instance()->MarkSaveIsRequired();
        (this->*event)(this, slot, source);
    };
}

bool Chest::AddItem(const Item& itemData, ItemSourceChangeEnum source, int amount, const std::string& itemProperties,
                    int* amountItemRejected) {
    // What doesn't fit is counted, not undone: if 5 of 8 fit, amountItemRejected becomes 3 and the
    // result is false, though 5 were added.
    int rejected = Slots().Add(itemData, itemProperties, amount, -1, Raise(&Chest::onListChestItemAdded, source));
    if (amountItemRejected) *amountItemRejected = rejected;
    return rejected == 0;
}

void Chest::AddItemToSlot(const Item& itemData, int itemSlot, const std::string& itemProperties,
                          ItemSourceChangeEnum source) {
    Slots().Put(itemSlot, itemData, itemProperties, Raise(&Chest::onListChestItemAdded, source));
}

bool Chest::DestroyItem(int itemSlot, ItemSourceChangeEnum source) {
    return Slots().Destroy(itemSlot, Raise(&Chest::onListChestItemDestroyed, source));
}

bool Chest::DestroyItem(const std::string& itemID, ItemSourceChangeEnum source, int amount) {
    return Slots().Destroy(itemID, amount, Raise(&Chest::onListChestItemDestroyed, source));
}

int Chest::DestroyItemTypeAll(const std::string& itemID, ItemSourceChangeEnum source) {
    return Slots().DestroyAll(itemID, Raise(&Chest::onListChestItemDestroyed, source));
}

void Chest::MoveItem(int itemSlotFrom, int itemSlotTo) {
    ItemSlots& list = Slots();
    if (!list.Has(itemSlotFrom) || !list.Has(itemSlotTo)) return;
    ItemSlots::Swap(list.slots[size_t(itemSlotFrom)], list.slots[size_t(itemSlotTo)]);
    // Both slots changed, so each is reported. MoveItem(2, 5) raises onListChestItemMoved for 2,
    // then for 5, and last onRuntimeItemMoved with the pair.
    for (int slot : {itemSlotFrom, itemSlotTo}) Raise(&Chest::onListChestItemMoved, ItemSourceChangeEnum::Chest)(slot);
    onRuntimeItemMoved(this, itemSlotFrom, itemSlotTo);
}

void Chest::SortItem(ItemSortTypeEnum sortType, bool ascending, int slotFrom, int slotTo) {
    Slots().Sort(sortType, ascending, slotFrom, slotTo);
}

ChestSaveData Chest::SaveChestItems() const {
    return {_chestID, Slots().Save()};
}

void Chest::LoadChestItems(const ChestSaveData& chestData) {
    Slots().Load(chestData.ListChestItem);
}
