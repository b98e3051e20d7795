/*
 * Answers what lies in one slot and copies its content to another.
 */
#include "items/ItemDataRuntime.h"

#include "core/SavedFields.h"
#include "interaction/building/BuildItem.h"

bool ItemDataRuntime::IsEmpty() const {
    return !ItemData;
}

const std::string& ItemDataRuntime::ItemID() const {
    static const std::string kNone;
    return ItemData ? ItemData->ItemID() : kNone;
}

void ItemDataRuntime::CopyTargetItemDataRuntime(const ItemDataRuntime& target) {
    // ItemSlot stays out of the copy, so that a swap moves contents and not slot numbers.
    ItemData = target.ItemData;
    ItemProperties = target.ItemProperties;
    ItemGO = target.ItemGO;
}

std::string ItemDataRuntime::Property(int field) const {
    std::vector<std::string> fields = SavedFields(ItemProperties);
    // A negative field becomes a huge size_t and so gives an empty string too.
    return size_t(field) < fields.size() ? fields[size_t(field)] : "";
}
