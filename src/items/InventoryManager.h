// All that the player carries: the hand (the hotbar), the bag, and the bag for quest items. Each is a fixed row of
// slots with one thing in each.
//
//     auto bag = InventoryManager::Instance();
//     if (!bag->AddItem(chair)) ...                       // full
//     bag->DestroyItem("fish-nila", InventoryManager::InventoryTypeEnum::GlobalBag, ItemSourceChangeEnum::System, 2);
#pragma once

#include "core/ItemSourceChangeEnum.h"
#include "core/SingletonSceneSpecific.h"
#include "items/ItemSlots.h"
#include "persistence/ISaved.h"

class OfflineDataManager;

class InventoryManager : public SingletonSceneSpecific<InventoryManager>, public ISaved {
    COMPONENT(InventoryManager, SingletonSceneSpecific);

  public:
    CLASS_ENUM(InventoryTypeEnum, Hand = 1, GlobalBag = 21, QuestBag = 22);
    using Item = Asset<BuildSystem::BuildItem>;
    using SlotEvent = Event<int, ItemSourceChangeEnum>;

    // --- settings: slots of a list when it is made; the save and upgrades change them
    int _maxHandItemAmount = 8;
    int _maxGlobalBagItemAmount = 50;
    int _maxQuestBagItemAmount = 50;

    // --- events, with the slot; the slot has changed by then
    SlotEvent onListHandItemAdded, onListHandItemDestroyed, onListHandItemMoved;
    SlotEvent onListGlobalBagItemAdded, onListGlobalBagItemDestroyed, onListGlobalBagItemMoved;
    SlotEvent onListQuestBagItemAdded, onListQuestBagItemDestroyed, onListQuestBagItemMoved;
    /// Once for each move: from which list and slot to which. Comes after the two above.
    Event<InventoryTypeEnum, int, InventoryTypeEnum, int> onRuntimeItemMoved;
    Event<> onListGlobalBagItemSlotAmountChanged, onListHandItemSlotAmountChanged;

    // --- the lists
    std::vector<ItemDataRuntime>& GetListInventory(InventoryTypeEnum type);
    /// Null when there is no such slot. Good until the list grows or shrinks.
    ItemDataRuntime* GetItemRuntime(int itemSlot, InventoryTypeEnum type);
    int MaxHandItemAmount() const { return _maxHandItemAmount; }
    int MaxGlobalBagItemAmount() const { return _maxGlobalBagItemAmount; }
    int MaxQuestBagItemAmount() const { return _maxQuestBagItemAmount; }

    // --- questions
    /// Fewer than so many slots are free. Of the hand, slots that the player can't use yet count as well.
    bool CheckInventoryIsFull(InventoryTypeEnum type, int itemAmount = 1);
    /// The bag or else the hand, whichever has room; none when neither has.
    std::optional<InventoryTypeEnum> CheckAllInventoryAnyAvailable(int itemAmount = 1);
    /// The first free slot that the player can use; none when there is none.
    std::optional<int> CheckAnyInventorySlotEmpty(InventoryTypeEnum type, int startSlot = 0);
    bool HasItem(const std::string& itemID, InventoryTypeEnum type) const { return GetItemStock(itemID, type) > 0; }
    int GetItemStock(const std::string& itemID, InventoryTypeEnum type) const;

    // --- changes
    /// True when all found a place. Those that didn't are kept nowhere: `amountItemRejected` tells how many.
    bool AddItem(const Item& itemData, InventoryTypeEnum target = InventoryTypeEnum::GlobalBag,
                 ItemSourceChangeEnum source = ItemSourceChangeEnum::System, int amount = 1,
                 const std::string& itemProperties = "", int* amountItemRejected = nullptr);
    /// With the properties of an object in the world.
    bool AddItem(const Item& itemData, const Ref<Object>& itemInstantiated, InventoryTypeEnum target,
                 ItemSourceChangeEnum source);
    /// What the player bought: at hand, where it can be used at once, else in the bag, and a notice says so.
    /// Returns how many found no place.
    int HandOver(const Item& itemData, int amount = 1, const std::string& itemProperties = "");
    /// For data files: one into the bag, by its id.
    void GiveItem(std::string itemID);
    /// Whatever lay in the slot is gone. An empty item frees it.
    void AddItemToSlot(const Item& itemData, int itemSlot, const std::string& itemProperties, InventoryTypeEnum type,
                       ItemSourceChangeEnum source);
    void AddItemToSlot(const Item& itemData, const Ref<Object>& itemInstantiated, int itemSlot, InventoryTypeEnum type,
                       ItemSourceChangeEnum source);
    bool DestroyItem(int itemSlot, InventoryTypeEnum type, ItemSourceChangeEnum source);
    /// True when there were so many; those that there were are gone in any case.
    bool DestroyItem(const std::string& itemID, InventoryTypeEnum type, ItemSourceChangeEnum source, int amount = 1);
    /// Returns how many there were.
    int DestroyItemTypeAll(const std::string& itemID, InventoryTypeEnum type, ItemSourceChangeEnum source);
    /// Swaps two slots, also between lists.
    void MoveItem(int itemSlotFrom, InventoryTypeEnum from, int itemSlotTo, InventoryTypeEnum to);
    /// Raises no event: the caller refreshes what it shows.
    void SortItem(InventoryTypeEnum type, ItemSortTypeEnum sortType, bool ascending = true, int slotFrom = 0,
                  int slotTo = -1);
    void AddSlotAmount(int addedAmount, InventoryTypeEnum type);
    void NotifyAddItem(InventoryTypeEnum type, int slot, ItemSourceChangeEnum source);
    void NotifyDestroyItem(InventoryTypeEnum type, int slot, ItemSourceChangeEnum source);
    void NotifyMoveItem(InventoryTypeEnum type, int slot, ItemSourceChangeEnum source);

    // --- the save
    std::vector<ItemDataWithPropertiesSaveData> SaveListItem(InventoryTypeEnum type) const;
    int SaveListItemSlotAmount(InventoryTypeEnum type) const;
    void LoadListItemSlotAmount(InventoryTypeEnum type, int slotAmount);
    /// The start-up push: all lists.
    void Load(const OfflineDataManager& hub);
    /// Hand and bag load once in a run, the quest bag with every scene.
    void LoadListItem(InventoryTypeEnum type, const std::vector<ItemDataWithPropertiesSaveData>& saved);

    SaveTurn Turn() const override { return SaveTurn::Bags; }
    void LoadFrom(OfflineDataManager& hub) override;
    void SaveTo(OfflineDataManager& hub) override;

  protected:
    void InitializeAwake() override;

  private:
    struct List {
        ItemSlots slots;
        int InventoryManager::*maximum;
        SlotEvent InventoryManager::*added;
        SlotEvent InventoryManager::*destroyed;
        SlotEvent InventoryManager::*moved;
        bool loadsOnce;
        bool hasLoaded = false;
    };
    const List& Find(InventoryTypeEnum type) const;
    List& Made(InventoryTypeEnum type);  ///< with its slots
    int UsableSlots(InventoryTypeEnum type) const;
    void ForgetLoad();
    /// All changes come by here: things that the player takes, places and throws, too.
    static void Notify(SlotEvent& event, int slot, ItemSourceChangeEnum source);

    List hand{{}, &InventoryManager::_maxHandItemAmount, &InventoryManager::onListHandItemAdded,
              &InventoryManager::onListHandItemDestroyed, &InventoryManager::onListHandItemMoved, true};
    List globalBag{{}, &InventoryManager::_maxGlobalBagItemAmount, &InventoryManager::onListGlobalBagItemAdded,
                   &InventoryManager::onListGlobalBagItemDestroyed, &InventoryManager::onListGlobalBagItemMoved, true};
    List questBag{{}, &InventoryManager::_maxQuestBagItemAmount, &InventoryManager::onListQuestBagItemAdded,
                  &InventoryManager::onListQuestBagItemDestroyed, &InventoryManager::onListQuestBagItemMoved, false};
};
