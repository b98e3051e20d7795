/*
 * Connects three slot grids to the item lists they draw: the quest bag and the hand through
 * InventoryManager, the chest through whichever chest is selected. Each grid names its list in
 * listItemRuntime and hooks its redraw handler to that list's added, destroyed and moved events in
 * SubOrUnsubEvent. The chest grid also remembers which chest it subscribed to, since the selection
 * can change between subscribing and unsubscribing.
 */
#include "items/inventory/ItemSlotGrids.h"

#include "items/chests/ChestSceneInstance.h"

using Type = InventoryManager::InventoryTypeEnum;

DESCRIBE(UIQuestBagItemSlots) {
    FIELDS(_itemsParent);
    OPERATIONS(SortItem);
}
DESCRIBE(UIHandItemSlots) {}
DESCRIBE(UIChestItemSlots) {}

namespace {

/// A grid that redraws what changes in one of the player's lists.
template <class Grid>
void Listen(Grid* grid, bool listen, std::initializer_list<InventoryManager::SlotEvent*> events) {
    for (InventoryManager::SlotEvent* event : events) {
        // Removing before adding means a second subscription in a row can't make one change redraw
        // the slot twice.
        event->Remove(grid, &Grid::OnListItemRuntimeUpdated);
        if (listen) event->Add(grid, &Grid::OnListItemRuntimeUpdated);
    }
}

}  // namespace

std::vector<ItemDataRuntime>& UIQuestBagItemSlots::listItemRuntime() {
    return InventoryManager::Instance()->GetListInventory(Type::QuestBag);
}

void UIQuestBagItemSlots::SubOrUnsubEvent(bool sub) {
    if (!InventoryManager::HasInstance()) return;
    InventoryManager& bags = *InventoryManager::Instance();
    Listen(this, sub, {&bags.onListQuestBagItemAdded, &bags.onListQuestBagItemDestroyed, &bags.onListQuestBagItemMoved});
}

void UIQuestBagItemSlots::SortItem(ItemSortTypeEnum sortType) {
    // The range covers as many slots as the grid has buttons, from 0. The -1 then redraws all of
    // them, not one slot.
    InventoryManager::Instance()->SortItem(Type::QuestBag, sortType, true, 0, SlotAmount());
    RefreshItemSlotTemplate(-1);
}

std::vector<ItemDataRuntime>& UIHandItemSlots::listItemRuntime() {
    return InventoryManager::Instance()->GetListInventory(Type::Hand);
}

void UIHandItemSlots::SubOrUnsubEvent(bool sub) {
    if (!InventoryManager::HasInstance()) return;
    InventoryManager& bags = *InventoryManager::Instance();
    Listen(this, sub, {&bags.onListHandItemAdded, &bags.onListHandItemDestroyed, &bags.onListHandItemMoved});
}

std::vector<ItemDataRuntime>& UIChestItemSlots::listItemRuntime() {
    // The return type is a reference, so without a selected chest there must still be a list to
    // refer to.
    static std::vector<ItemDataRuntime> none;
    Ref<Chest> chest = ChestSceneInstance::Instance()->CurrChessSelected();
    return chest ? chest->ListChestItem() : none;
}

void UIChestItemSlots::OnChestUpdated(Ref<Chest>, int itemSlot, ItemSourceChangeEnum source) {
    OnListItemRuntimeUpdated(itemSlot, source);
}

void UIChestItemSlots::SubOrUnsubEvent(bool sub) {
    // Unhooks from the remembered chest, not the selected one, which may be another by now.
    if (listenedTo) {
        for (auto* event : {&listenedTo->onListChestItemAdded, &listenedTo->onListChestItemDestroyed,
                            &listenedTo->onListChestItemMoved}) {
            event->Remove(this, &UIChestItemSlots::OnChestUpdated);
        }
    }
    listenedTo = sub ? ChestSceneInstance::Instance()->CurrChessSelected() : nullptr;
    if (!listenedTo) return;
    for (auto* event : {&listenedTo->onListChestItemAdded, &listenedTo->onListChestItemDestroyed,
                        &listenedTo->onListChestItemMoved}) {
        event->Add(this, &UIChestItemSlots::OnChestUpdated);
    }
}
