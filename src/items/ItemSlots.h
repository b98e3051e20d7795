// A fixed row of slots: what the hand, the bags and the chests are made of. Each call tells `changed` about every
// slot that it filled or emptied, right after it did.
#pragma once

#include <functional>

#include "items/ItemDataRuntime.h"

struct ItemDataWithPropertiesSaveData;

/// The order of a sorted list. Things that are worth more come first.
ENUM(ItemSortTypeEnum, ItemType = 1, ItemName = 2, ItemRarity = 3);

class ItemSlots {
  public:
    using Item = Asset<BuildSystem::BuildItem>;
    using Changed = std::function<void(int slot)>;

    std::vector<ItemDataRuntime> slots;

    int Count() const { return int(slots.size()); }
    bool Has(int slot) const { return slot >= 0 && slot < Count(); }
    /// So many free slots.
    void Reset(int amount);
    /// Below 0 takes slots away from the end, with what lies in them.
    void Grow(int addedAmount);

    int FreeSlots() const;
    int FirstFree(int from = 0, int below = -1) const;  ///< -1 when there is none
    int FirstWith(const std::string& itemID) const;     ///< -1 when there is none
    int Stock(const std::string& itemID) const;

    /// Uses free slots before `below` (-1: all). Returns how many found no place.
    int Add(const Item& item, const std::string& properties, int amount, int below, const Changed& changed);
    void Put(int slot, const Item& item, const std::string& properties, const Changed& changed);
    bool Destroy(int slot, const Changed& changed);
    /// True when all were there; those that were there are gone in any case.
    bool Destroy(const std::string& itemID, int amount, const Changed& changed);
    int DestroyAll(const std::string& itemID, const Changed& changed);
    static void Swap(ItemDataRuntime& a, ItemDataRuntime& b);

    /// Slots from `from` to before `to` (-1: the end). Free ones come last in either direction. `ascending` puts the
    /// rarest first, and names from Z to A.
    void Sort(ItemSortTypeEnum type, bool ascending, int from = 0, int to = -1);

    std::vector<ItemDataWithPropertiesSaveData> Save() const;
    /// Into a row of free slots. What the game no longer knows, or has no slot for, is dropped.
    void Load(const std::vector<ItemDataWithPropertiesSaveData>& saved);
};
