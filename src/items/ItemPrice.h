// What an item costs and brings.
#pragma once

#include <initializer_list>

#include "core/MoneyType.h"
#include "engine/Describe.h"

/// What a try to buy comes to.
ENUM(PurchaseCode, Allowed = 1, LevelTooLow = -2, NotEnoughMoney = -3, NothingToCheck = -99);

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

    /// `args`: the money that the buyer has of the price's kind, their level, and their discount in percent, which
    /// counts for Lp only. Later ones may be left away where they don't matter.
    bool CheckPurchase(PurchaseCode& code, std::initializer_list<float> args) const;
    /// The money covers the price after a discount in percent.
    bool CheckPurchasedMoney(float val, float buyPriceReduction) const;
    /// What the buyer pays: the discount in percent counts for Lp only.
    float ReducedBuyPrice(float buyPriceReduction) const;
    /// What a buyer in the world pays for it: nobody gets rich by buying and selling the same thing.
    float SellValue() const;
};
