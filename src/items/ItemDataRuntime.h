// One slot of a bag, a chest or the hand. A slot holds one thing: nothing is stacked.
#pragma once

#include "engine/Asset.h"
#include "engine/World.h"

namespace BuildSystem {
class BuildItem;
}
using namespace engine;

struct ItemDataRuntime {
    Asset<BuildSystem::BuildItem> ItemData;  ///< empty: the slot is free
    int ItemSlot = 0;                        ///< its place in the list
    std::string ItemProperties;              ///< state of this one copy, which only the item's own code reads
    Ref<Object> ItemGO;

    bool IsEmpty() const;
    const std::string& ItemID() const;       ///< empty for a free slot
    /// Takes over everything but the place.
    void CopyTargetItemDataRuntime(const ItemDataRuntime& target);
    /// A field of the properties, which "|" separates; empty when there are fewer.
    std::string Property(int field) const;
};
