/*
 * Names the fields that describe an item definition; ProbabilityInheritedFromGroup is not among
 * them.
 */
#include "items/ItemData.h"

DESCRIBE(ItemData) {
    FIELDS(itemID, itemNameID, itemDescriptionID, itemSpritePath, itemRarity, itemBagType, _itemPrices);
}
