/*
 * Follows OnLpChange while enabled and writes the formatted amount into the Text beside it.
 * OnEnabled also shows the present amount, since the event tells only of changes made while it
 * listens.
 */
#include "minigames/casino/PlayerMoneyText.h"

#include "core/GameManager.h"
#include "engine/ui/Text.h"

DESCRIBE(PlayerMoneyText) {}

void PlayerMoneyText::OnEnabled() {
    if (!GameManager::HasInstance()) return;
    GameManager::Instance()->OnLpChange.Add(this, &PlayerMoneyText::Show);
    Show(GameManager::Instance()->moneyLp());
}

void PlayerMoneyText::OnDisabled() {
    if (GameManager::HasInstance()) GameManager::Instance()->OnLpChange.Remove(this, &PlayerMoneyText::Show);
}

void PlayerMoneyText::Show(float amount) {
    Get<Text>()->text = GameManager::Instance()->GetFormattedCurrency(MoneyType::Lp, amount, false);
}
