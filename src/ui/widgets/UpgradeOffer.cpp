/*
 * Shows what an upgrade costs, or that there is none left, and asks before it is bought.
 * AskForVenue first compares the price with the player's money and then goes through Ask. The buy
 * callback is handed to the window's yes button and isn't called here, nor does this code take any
 * money.
 */
#include "ui/widgets/UpgradeOffer.h"

#include "core/GameManager.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "items/ItemPrice.h"
#include "ui/PopupTextManager.h"
#include "ui/UIUtilityManager.h"

DESCRIBE(UpgradeOffer) {
    FIELDS(button, maxLevelIndicator, priceIcon, priceText);
}

// A null price stands for the highest level: the indicator replaces the button, and icon and text
// keep what they had.
void UpgradeOffer::Show(const ItemPrice* price) const {
    button->SetActive(price != nullptr);
    maxLevelIndicator->SetActive(!price);
    if (!price) return;
    Ref<GameManager> game = GameManager::Instance();
    priceIcon->sprite = game->GetSpriteCurrency(price->moneyType);
    priceText->text = game->GetFormattedCurrency(price->moneyType, price->BuyPrice(), false);
}

void UpgradeOffer::Ask(const std::string& titleStringID, const std::string& questionStringID,
                       const std::string& name, const ItemPrice& price, std::function<void()> buy) {
    PopUpWindow2BtnsData data;
    data.titleStringID = titleStringID;
    data.titleColor = Paint("ui-white");
    data.contentStringID = questionStringID;
    data.contentSubText = {
        {"{name}", name},
        {"{price}", GameManager::Instance()->GetFormattedCurrency(price.moneyType, price.BuyPrice(), true)}};
    data.OnYesBtnClicked = std::move(buy);
    data.lockInputAndPauseGame = true;
    UIUtilityManager::Instance()->ShowPopUpWindow2Btns(data);
}

void UpgradeOffer::AskForVenue(const std::string& name, const ItemPrice& price, std::function<void()> buy) {
    // Having exactly the price is enough: with a price of 100, 100 leads to the question and 99 is
    // refused.
    if (GameManager::Instance()->GetCurrency(price.moneyType) < price.BuyPrice()) {
        return PopupTextManager::Instance()->Refuse("popup-no-money");
    }
    Ask("app-upgrade", "upgrade-question", name, price, std::move(buy));
}
