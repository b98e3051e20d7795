// What an item costs and brings.
#pragma once

#include "core/MoneyType.h"
#include "engine/Describe.h"

struct ItemPrice {
    RECORD(ItemPrice);
    MoneyType moneyType = MoneyType::Lp;
    MoneyType moneyTypePC = MoneyType::Lp;
    bool isDifferentByPlatform = false;  ///< the phone's price counts
    float buyPriceProtected = 0;
    float buyPricePCProtected = 0;
    float buyPriceMobileProtected = 0;
    int levelRequiredToBuy = 0;  ///< 0 or less: none
    MoneyType moneyTypeSell = MoneyType::Lp;
    bool usePercetange = false;
    bool isDifferentByPlatformSell = false;
    float sellPriceProtected = 0;
    float sellPricePCProtected = 0;
    float sellPriceMobileProtected = 0;

    float BuyPrice() const { return isDifferentByPlatform ? buyPriceMobileProtected : buyPriceProtected; }
    float SellPrice() const { return isDifferentByPlatformSell ? sellPriceMobileProtected : sellPriceProtected; }
};
