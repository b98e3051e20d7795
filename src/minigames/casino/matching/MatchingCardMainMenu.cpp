/*
 * Shows the price of a round and keeps the start button in step with the player's Lp. Set
 * subscribes to changes of the money and Unset ends that, so the two belong together.
 */
#include "minigames/casino/matching/MatchingCardMainMenu.h"

#include <fmt/core.h>

#include "core/GameManager.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "minigames/casino/matching/MatchCardSettingSO.h"

DESCRIBE(MatchingCardMainMenu) {
    FIELDS(startButton, amountText);
}

void MatchingCardMainMenu::Set(const MatchCardSettingSO& settings) {
    price = settings.amountToPay;
    Ref<GameManager> money = GameManager::Instance();
    // Removed first, so that calling Set twice still leaves one subscription.
    money->OnLpChange.Remove(this, &MatchingCardMainMenu::OnLPChange);
    money->OnLpChange.Add(this, &MatchingCardMainMenu::OnLPChange);
    object()->SetActive(true);
    amountText->text = fmt::format("Lp {}", price);
    // The button must be right before the first change of Lp arrives.
    OnLPChange(money->moneyLp());
}

void MatchingCardMainMenu::Unset() {
    if (GameManager::HasInstance()) GameManager::Instance()->OnLpChange.Remove(this, &MatchingCardMainMenu::OnLPChange);
    object()->SetActive(false);
}

void MatchingCardMainMenu::OnLPChange(float value) {
    startButton->SetInteractable(value >= float(price));
}
