#include "items/ItemDataRuntime.h"

#include "interaction/building/BuildItem.h"

bool ItemDataRuntime::IsEmpty() const {
    return !ItemData;
}

const std::string& ItemDataRuntime::ItemID() const {
    static const std::string kNone;
    return ItemData ? ItemData->ItemID() : kNone;
}

void ItemDataRuntime::CopyTargetItemDataRuntime(const ItemDataRuntime& target) {
    ItemData = target.ItemData;
    ItemProperties = target.ItemProperties;
    ItemGO = target.ItemGO;
}

std::string ItemDataRuntime::Property(int field) const {
    size_t begin = 0;
    for (; field > 0 && begin != std::string::npos; --field) {
        begin = ItemProperties.find('|', begin);
        if (begin != std::string::npos) ++begin;
    }
    return begin == std::string::npos ? "" : ItemProperties.substr(begin, ItemProperties.find('|', begin) - begin);
}
