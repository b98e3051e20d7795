/*
 * Shows one article of the online shop and counts how many of it the player wants. SetUI ties the
 * entry to its screen and article and fills in what stays fixed; ResetUI renews the price, the
 * amount and the lock, and runs again whenever the screen opens or an order is paid. Buying is
 * left to the screen, which gets the article and the amount.
 */
#include "items/shop/OnlineShopEntry.h"

#include "core/TextFormat.h"
#include <algorithm>

#include "core/GameManager.h"
#include "core/LevelXPManager.h"
#include "core/language/UITextLanguage.h"
#include "engine/ui/Image.h"
#include "interaction/building/BuildItem.h"
#include "items/shop/OnlineShopScreen.h"
#include "quests/QuestManager.h"

DESCRIBE(OnlineShopEntry) {
    FIELDS(itemName, requirementText, itemIcon, currencyIcon, priceText, amountText, stockText, stars, requirementPanel);
    OPERATIONS(OnClickReduceAmount, OnClickAddAmount, OnClickBuy);
}

void OnlineShopEntry::SetUI(const Ref<OnlineShopScreen>& owner, const OnlineShopItem& shown) {
    shop = owner;
    item = &shown;
    itemName->SetStringID(shown.item->ItemNameID());
    itemIcon->sprite = shown.item->ItemSprite();
    currencyIcon->sprite = GameManager::Instance()->GetSpriteCurrency(shown.item->ItemPrice().moneyType);
    for (size_t i = 0; i < stars.size(); ++i) stars[i]->SetActive(int(i) < shown.star);
    stockText->object()->SetActive(shown.stockAmount > 0);
    stockText->text = "<sprite=package> " + std::to_string(shown.stockAmount);
    ResetUI();
}

void OnlineShopEntry::ResetUI() {
    MoneyType money = item->item->ItemPrice().moneyType;
    // The price of a single piece, whatever amount is chosen. It is worked out anew here so that a
    // changed discount shows.
    priceText->text = GameManager::Instance()->GetFormattedCurrency(money, OnlineShopScreen::Total(*item, 1), false);
    SetAmount(0);
    RefreshRequirement();
}

void OnlineShopEntry::RefreshRequirement() {
    // A quest takes the place of the level, which is then not checked at all. Without a
    // QuestManager the quest counts as not done, and the panel stays up.
    if (!item->storyID.empty()) {
        bool isDone = QuestManager::HasInstance() && QuestManager::Instance()->IsQuestComplete(item->storyID);
        requirementPanel->SetActive(!isDone);
        requirementText->SetStringID(item->requirementStringID);
        return;
    }
    requirementPanel->SetActive(!LevelXPManager::Instance()->IsRequiredLevelMet(item->LevelNeeded()));
    TextFormat::ShowLevelNeeded(requirementText->Label(), item->LevelNeeded());
}

void OnlineShopEntry::SetAmount(int newAmount) {
    constexpr int kMost = 99;
    // Keeps both buttons in range: minus at 0 stays at 0, plus at 99 stays at 99.
    amount = std::clamp(newAmount, 0, kMost);
    amountText->text = std::to_string(amount);
}

void OnlineShopEntry::OnClickAddAmount() {
    SetAmount(amount + 1);
    shop->OnAmountRaised();
}

void OnlineShopEntry::OnClickBuy() {
    if (amount > 0) shop->AskToBuy(*item, amount);
}
