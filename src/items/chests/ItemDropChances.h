// A table that things are drawn from by chance: what the sea, the fridge or a prize game gives.
#pragma once

#include "engine/Asset.h"

namespace BuildSystem {
class BuildItem;
}
using namespace engine;

struct ItemDropChances {
    RECORD(ItemDropChances);

    struct Chances {
        RECORD(Chances);
        std::vector<Asset<BuildSystem::BuildItem>> item;  ///< one of these, each as likely as the others
        int chance = 0;                                   ///< weight of the group
        float trueChance = -1;                            ///< its share of the sum; left out, it is its weight
        float Share() const { return trueChance < 0 ? float(chance) : trueChance; }
    };
    std::vector<Chances> itemChances;

    float totalChances() const;
    /// Empty when no group was hit.
    Asset<BuildSystem::BuildItem> GetRandomItem() const;
    /// All that it can give, group after group.
    std::vector<Asset<BuildSystem::BuildItem>> GetRewardList() const;
};

/// Now and then takes the place of the usual tables.
struct SpecialItemDropChances : ItemDropChances {
    RECORD(SpecialItemDropChances, ItemDropChances);
    int chances = 0;  ///< percent
};
