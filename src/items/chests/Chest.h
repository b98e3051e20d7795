// A box in the world that the player keeps things in. Its list belongs to the scene's ChestSceneInstance, so that two
// chests with one id share their content.
#pragma once

#include "core/ItemSourceChangeEnum.h"
#include "interaction/TriggerEventBaseClass.h"
#include "items/ItemSlots.h"

struct ChestSaveData;

class Chest : public TriggerEventBaseClass {
    COMPONENT(Chest, TriggerEventBaseClass);

  public:
    using Item = Asset<BuildSystem::BuildItem>;
    using SlotEvent = Event<Ref<Chest>, int, ItemSourceChangeEnum>;

    // --- settings
    std::string _chestID;       ///< in the save; one made of the scene's name and its place in the scene when empty
    int _maxSlotAmount = 10;    ///< as many as the screen shows

    SlotEvent onListChestItemAdded, onListChestItemDestroyed, onListChestItemMoved;
    Event<Ref<Chest>, int, int> onRuntimeItemMoved;  ///< from which slot to which, after the two above

    const std::string& ChestID() const { return _chestID; }
    int MaxSlotAmount() const { return _maxSlotAmount; }
    std::vector<ItemDataRuntime>& ListChestItem() const { return Slots().slots; }

    void Execute() override { OpenChest(); }  ///< without the sound of others: the screen has its own
    void OpenChest();

    // --- as the calls of these names of InventoryManager
    bool CheckInventoryIsFull(int itemAmount = 1) const { return Slots().FreeSlots() < itemAmount; }
    bool HasItem(const std::string& itemID) const { return GetItemStock(itemID) > 0; }
    int GetItemStock(const std::string& itemID) const { return Slots().Stock(itemID); }
    bool AddItem(const Item& itemData, ItemSourceChangeEnum source, int amount = 1, const std::string& itemProperties = "",
                 int* amountItemRejected = nullptr);
    void AddItemToSlot(const Item& itemData, int itemSlot, const std::string& itemProperties, ItemSourceChangeEnum source);
    bool DestroyItem(int itemSlot, ItemSourceChangeEnum source);
    bool DestroyItem(const std::string& itemID, ItemSourceChangeEnum source, int amount = 1);
    int DestroyItemTypeAll(const std::string& itemID, ItemSourceChangeEnum source);
    void MoveItem(int itemSlotFrom, int itemSlotTo);
    void SortItem(ItemSortTypeEnum sortType, bool ascending = true, int slotFrom = 0, int slotTo = -1);

    ChestSaveData SaveChestItems() const;
    void LoadChestItems(const ChestSaveData& chestData);

  private:
    ItemSlots& Slots() const;
    ItemSlots::Changed Raise(SlotEvent Chest::*event, ItemSourceChangeEnum source);
};
