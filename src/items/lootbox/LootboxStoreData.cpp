/*
 * Lists the fields through which the loot box shop's records are described.
 */
#include "items/lootbox/LootboxStoreData.h"

DESCRIBE(LootboxCategory) { FIELDS(categoryName, caseConfig); }
DESCRIBE(LootboxStoreData) { FIELDS(category); }
