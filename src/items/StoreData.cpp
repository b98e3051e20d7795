/*
 * Describes the fields of a shop asset: its name key and sprite.
 */
#include "items/StoreData.h"

DESCRIBE(StoreData) {
    FIELDS(storeNameID, storeSprite);
}
