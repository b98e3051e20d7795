/*
 * Decides whether a buyer can pay for an item, and works out its reduced price and what it sells
 * for. All sums start from BuyPrice() and SellPrice(), which choose between the two platform
 * prices.
 */
#include "items/ItemPrice.h"

DESCRIBE(ItemPrice) {
    FIELDS(moneyType, moneyTypePC, isDifferentByPlatform, buyPriceProtected, buyPricePCProtected,
           buyPriceMobileProtected, levelRequiredToBuy, moneyTypeSell, usePercetange, isDifferentByPlatformSell,
           sellPriceProtected, sellPricePCProtected, sellPriceMobileProtected);
}

bool ItemPrice::CheckPurchase(PurchaseCode& code, std::initializer_list<float> args) const {
    const float* arg = args.begin();
    auto check = [&] {
        if (args.size() == 0) return PurchaseCode::NothingToCheck;
        if (levelRequiredToBuy > 0) {
            // Money alone can't settle a price that asks for a level, so this is no refusal.
            if (args.size() < 2) return PurchaseCode::NothingToCheck;
            if (arg[1] < float(levelRequiredToBuy)) return PurchaseCode::LevelTooLow;
        }
        float reduction = args.size() > 2 && moneyType == MoneyType::Lp ? arg[2] : 0;
        return CheckPurchasedMoney(arg[0], reduction) ? PurchaseCode::Allowed : PurchaseCode::NotEnoughMoney;
    };
    code = check();
    return code == PurchaseCode::Allowed;
}

bool ItemPrice::CheckPurchasedMoney(float val, float buyPriceReduction) const {
    // A discount of 20 on a price of 500 gives 500 - 0.2 * 500 = 400.
    return BuyPrice() + buyPriceReduction / -100 * BuyPrice() <= val;
}

float ItemPrice::ReducedBuyPrice(float buyPriceReduction) const {
    return moneyType == MoneyType::Lp ? BuyPrice() + buyPriceReduction / -100 * BuyPrice() : BuyPrice();
}

float ItemPrice::SellValue() const {
    constexpr float kShareOfBuyPrice = 0.1f;
    // Amounts in different kinds of money can't be compared, so the cap needs the same kind.
    // Bought for 100 and sold for 150, it brings only 10.
    bool isDearer = moneyTypeSell == moneyType && SellPrice() > BuyPrice();
    return isDearer ? BuyPrice() * kShareOfBuyPrice : SellPrice();
}
