/*
 * Fills the parts of one option button and keeps the player's money on it up to date. SetPrice
 * switches between the plain name and the price panel and listens to the change event of the
 * currency in question. It listens to one currency at a time, and playerMoneyType remembers which,
 * so that the listener can be taken off the right event later.
 */
#include "interaction/InteractionButtonScript.h"

#include "core/TextFormat.h"
#include "core/GameManager.h"
#include "core/language/UITextLanguage.h"
#include "engine/ui/Image.h"

DESCRIBE(InteractionButtonScript) {
    FIELDS(selectedIndicator, controlKeyboardIndicator, interactionNameText, buyInteractionNameText, pricePanel, priceIcon,
           priceText, playerMoneyPanel, playerMoneyIcon, playerMoneyText, levelRequirementPanel, levelMinText);
}

namespace {

Event<float>& ChangeOf(GameManager& game, MoneyType type) {
    switch (type) {
        case MoneyType::Crystal: return game.OnCrystalChange;
        case MoneyType::Ticket: return game.OnTicketChange;
        case MoneyType::Coin: return game.OnCoinChange;
        default: return game.OnLpChange;
    }
}

}  // namespace

void InteractionButtonScript::SetInteractionName(const std::string& stringID) {
    interactionNameText->SetStringID(stringID);
    // Both texts get the name, since SetPrice decides which of them is seen.
    buyInteractionNameText->SetStringID(stringID);
}

void InteractionButtonScript::SetSelected(bool isSelected) {
    if (selectedIndicator) selectedIndicator->SetActive(isSelected);
}

void InteractionButtonScript::SetKeyboardIndicator(bool isActive) {
    if (controlKeyboardIndicator) controlKeyboardIndicator->SetActive(isActive);
}

void InteractionButtonScript::SetPrice(bool active, float price, MoneyType moneyType, float priceReductionPercent) {
    interactionNameText->object()->SetActive(!active);
    pricePanel->SetActive(active);
    // The others are on the screen anyway.
    playerMoneyPanel->SetActive(active && moneyType == MoneyType::Coin);
    // Must come before playerMoneyType changes below, as the old type tells which event to leave.
    // Without a price it stays unsubscribed.
    UnsubPlayerMoneyChangedListener();
    if (!active) return;
    Ref<GameManager> game = GameManager::Instance();
    priceIcon->sprite = game->GetSpriteCurrency(moneyType);
    // A price of 200 with a reduction of 25 percent shows as 150.
    priceText->text = game->GetFormattedCurrency(moneyType, price * (1 - priceReductionPercent / 100), false);
    playerMoneyType = moneyType;
    ChangeOf(*game, moneyType).Add(this, &InteractionButtonScript::PlayerMoneyChangedListener);
    playerMoneyIcon->sprite = game->GetSpriteCurrency(moneyType);
    // The event tells of later changes only, so the present amount is filled in by hand.
    PlayerMoneyChangedListener(game->GetCurrency(moneyType));
}

void InteractionButtonScript::SetLevelRequirement(int level) {
    levelRequirementPanel->SetActive(level > 0);
    TextFormat::ShowLevel(levelMinText, level);
}

void InteractionButtonScript::PlayerMoneyChangedListener(float value) {
    playerMoneyText->text = GameManager::Instance()->GetFormattedCurrency(playerMoneyType, value, false);
}

void InteractionButtonScript::UnsubPlayerMoneyChangedListener() {
    // Also called when the button is destroyed, and the game manager may be gone by then.
    if (!GameManager::HasInstance()) return;
    ChangeOf(*GameManager::Instance(), playerMoneyType).Remove(this, &InteractionButtonScript::PlayerMoneyChangedListener);
}
