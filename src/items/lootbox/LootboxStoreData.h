/*
 * Holds a loot box shop's stock as plain data: named categories, each with the boxes offered under
 * it.
 */
#pragma once

#include "items/StoreData.h"
#include "items/lootbox/CaseConfig.h"

struct LootboxCategory {
    RECORD(LootboxCategory);
    TextKey categoryName;
    std::vector<Asset<CaseConfig>> caseConfig;
};

/// A shop that sells loot boxes.
class LootboxStoreData : public StoreData {
    DATA_ASSET(LootboxStoreData, StoreData);

  public:
    std::vector<LootboxCategory> category;
};
