/*
 * Keeps a row of slots in which each slot's ItemSlot equals its index, and fills, empties, sorts,
 * saves and loads it. Add and the Destroy calls all end in Put, which writes the slot and then
 * calls `changed`. Swap, Sort, Grow and Load report nothing. Records carry slot numbers, so the
 * row must have its size before Load.
 */
#include "items/ItemSlots.h"

#include <algorithm>

#include "core/language/LanguageLibraryManager.h"
#include "interaction/building/BuildItem.h"
#include "items/DataManager.h"
#include "persistence/SaveRecords.h"

void ItemSlots::Reset(int amount) {
    slots.clear();
    Grow(amount);
}

void ItemSlots::Grow(int addedAmount) {
    // Resizing can move the slots in memory, so pointers to them don't outlive this. Taking 10
    // from 8 slots leaves 0, not a negative size.
    slots.resize(size_t(std::max(0, Count() + addedAmount)));
    // New slots start with ItemSlot 0 and need their real number.
    for (int i = 0; i < Count(); ++i) slots[size_t(i)].ItemSlot = i;
}

int ItemSlots::FreeSlots() const {
    return int(std::count_if(slots.begin(), slots.end(), [](const ItemDataRuntime& slot) { return slot.IsEmpty(); }));
}

int ItemSlots::FirstFree(int from, int below) const {
    // A limit outside the row means the whole row.
    if (below < 0 || below > Count()) below = Count();
    for (int i = std::max(0, from); i < below; ++i) {
        if (slots[size_t(i)].IsEmpty()) return i;
    }
    return -1;
}

int ItemSlots::FirstWith(const std::string& itemID) const {
    for (int i = 0; i < Count(); ++i) {
        // A free slot has an empty id, so without the first test a search for an empty id would
        // find it.
        if (!slots[size_t(i)].IsEmpty() && slots[size_t(i)].ItemID() == itemID) return i;
    }
    return -1;
}

int ItemSlots::Stock(const std::string& itemID) const {
    return int(std::count_if(slots.begin(), slots.end(), [&](const ItemDataRuntime& slot) {
        return !slot.IsEmpty() && slot.ItemID() == itemID;
    }));
}

int ItemSlots::Add(const Item& item, const std::string& properties, int amount, int below, const Changed& changed) {
    // All places are chosen first: those who hear of one may move things.
    std::vector<int> places;
    // With only slots 1 and 3 free in a row of 4 and an amount of 3, the places are 1 and 3, and 1
    // is returned as left over.
    for (int at = FirstFree(0, below); at >= 0 && int(places.size()) < amount; at = FirstFree(at + 1, below)) {
        places.push_back(at);
    }
    for (int place : places) Put(place, item, properties, changed);
    return amount - int(places.size());
}

void ItemSlots::Put(int slot, const Item& item, const std::string& properties, const Changed& changed) {
    // A slot outside the row is ignored, and `changed` isn't called.
    if (!Has(slot)) return;
    slots[size_t(slot)].ItemData = item;
    slots[size_t(slot)].ItemProperties = properties;
    changed(slot);
}

bool ItemSlots::Destroy(int slot, const Changed& changed) {
    if (!Has(slot)) return false;
    Put(slot, {}, "", changed);
    return true;
}

bool ItemSlots::Destroy(const std::string& itemID, int amount, const Changed& changed) {
    for (int i = 0; i < amount; ++i) {
        // Each round searches from the front again, so it copes with things that `changed` has
        // moved. When none is left, FirstWith gives -1, which Destroy refuses. With 2 in the row
        // and an amount of 3, both go and the result is false.
        if (!Destroy(FirstWith(itemID), changed)) return false;
    }
    // An amount of 0 or less destroys nothing and counts as false.
    return amount > 0;
}

int ItemSlots::DestroyAll(const std::string& itemID, const Changed& changed) {
    int destroyed = 0;
    // Count() is read anew each round, so the loop stays within the row even if `changed` shrinks
    // it.
    for (int i = 0; i < Count(); ++i) {
        if (slots[size_t(i)].IsEmpty() || slots[size_t(i)].ItemID() != itemID) continue;
        Destroy(i, changed);
        ++destroyed;
    }
    return destroyed;
}

void ItemSlots::Swap(ItemDataRuntime& a, ItemDataRuntime& b) {
    // The first copy overwrites `a`, so its content has to be held. Both keep their ItemSlot.
    ItemDataRuntime held = a;
    a.CopyTargetItemDataRuntime(b);
    b.CopyTargetItemDataRuntime(held);
}

std::vector<ItemDataWithPropertiesSaveData> ItemSlots::Save() const {
    std::vector<ItemDataWithPropertiesSaveData> saved;
    for (const ItemDataRuntime& slot : slots) {
        // Free slots get no record, and neither do items marked dontSaveObject. The stored slot
        // number keeps the gaps: things in slots 0 and 3 give two records, numbered 0 and 3.
        if (!slot.ItemData || slot.ItemData->dontSaveObject) continue;
        ItemDataWithPropertiesSaveData& record = saved.emplace_back();
        record.ItemID = slot.ItemID();
        record.ItemSlot = slot.ItemSlot;
        record.ItemProperties = slot.ItemProperties;
    }
    return saved;
}

void ItemSlots::Load(const std::vector<ItemDataWithPropertiesSaveData>& saved) {
    // Slots without a record keep what they hold, hence the need for a free row. Of two records
    // for one slot, the later wins.
    for (const ItemDataWithPropertiesSaveData& record : saved) {
        if (record.ItemID.empty() || !Has(record.ItemSlot)) continue;
        Item item = DataManager::Instance()->GetBuildItemData(record.ItemID);
        if (!item) continue;
        slots[size_t(record.ItemSlot)].ItemData = item;
        slots[size_t(record.ItemSlot)].ItemProperties = record.ItemProperties;
    }
}

// --- sorting

namespace {

/// What an item is sorted by: all of it greatest first, so that the order is the same whatever is compared.
struct SortKey {
    int rank = 0;        ///< kind or rarity
    std::string text;    ///< name, or what a jar holds
    std::string itemID;  ///< keeps equal ones apart
    auto operator<=>(const SortKey&) const = default;
};

// The slot must be filled, since its item is read without a test.
SortKey KeyOf(const ItemDataRuntime& slot, ItemSortTypeEnum type) {
    const BuildSystem::BuildItem& item = *slot.ItemData;
    bool isJar = item.ItemBagType() == ItemBagTypeEnum::Jar;
    switch (type) {
        case ItemSortTypeEnum::ItemRarity: return {int(item.ItemRarity()), "", item.ItemID()};
        case ItemSortTypeEnum::ItemType:
            // Jars of one kind are grouped by their first property before their id decides.
            return {int(item.ItemBagType()), isJar ? slot.Property(0) : "", item.ItemID()};
        // Full jars before the empty ones, and both before whatever has a name of its own.
        case ItemSortTypeEnum::ItemName:
            // Greatest first puts rank 2 before 1 and 1 before 0. In the other direction the named
            // things lead and the full jars come last.
            if (isJar) return {slot.ItemProperties.empty() ? 1 : 2, "", item.ItemID()};
            return {0, LanguageLibraryManager::GetText(item.ItemNameID()), item.ItemID()};
    }
    log::Warning("Item SortType haven't been created!");
    // With an unknown type the id alone decides the order.
    return {0, "", item.ItemID()};
}

}  // namespace

void ItemSlots::Sort(ItemSortTypeEnum type, bool ascending, int from, int to) {
    if (to < 0 || to > Count()) to = Count();
    from = std::max(0, from);
    if (from >= to) return;
    std::vector<std::pair<SortKey, ItemDataRuntime>> filled;
    for (int i = from; i < to; ++i) {
        ItemDataRuntime& slot = slots[size_t(i)];
        // The key and the copy are taken before the slot is cleared. Slots that aren't refilled
        // below are thus free and end up last.
        if (slot.ItemData) filled.emplace_back(KeyOf(slot, type), slot);
        slot = {};
    }
    // Equal keys, such as two copies of one item, keep their order. With `ascending`, Legendary
    // (4) comes before Common (0).
    std::stable_sort(filled.begin(), filled.end(), [&](const auto& a, const auto& b) {
        return ascending ? a.first > b.first : a.first < b.first;
    });
    for (size_t i = 0; i < filled.size(); ++i) slots[size_t(from) + i] = filled[i].second;
    // The copies brought their old numbers and cleared slots have 0, so the range is numbered
    // again. Three things sorted within slots 2 to 5 land in 2, 3 and 4, and 5 is free.
    for (int i = from; i < to; ++i) slots[size_t(i)].ItemSlot = i;
}
