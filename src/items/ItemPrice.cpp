#include "items/ItemPrice.h"

DESCRIBE(ItemPrice) {
    FIELDS(moneyType, moneyTypePC, isDifferentByPlatform, buyPriceProtected, buyPricePCProtected,
           buyPriceMobileProtected, levelRequiredToBuy, moneyTypeSell, usePercetange, isDifferentByPlatformSell,
           sellPriceProtected, sellPricePCProtected, sellPriceMobileProtected);
}
