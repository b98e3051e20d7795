/*
 * Keeps four money texts in step with GameManager. While enabled, the component listens to one
 * change event for each currency, and on enabling it also fetches the current amounts. All of them
 * pass through one helper, which formats the number and skips a text that isn't set.
 */
#include "items/trade/UICurrencyScript.h"

#include "core/GameManager.h"
#include "core/TextFormat.h"

DESCRIBE(UICurrencyScript) {
    FIELDS(textLp, textCrystal, showTicketPanel, ticketPanel, textTicket, showCoinPanel, coinPanel, textCoin);
}

static void Show(const Ref<Text>& text, float value) {
    if (text) text->SetText(TextFormat::CurrencyDigit(value));
}

void UICurrencyScript::ChangeTextLp(float value) { Show(textLp, value); }
void UICurrencyScript::ChangeTextMp(float value) { Show(textCrystal, value); }
void UICurrencyScript::ChangeTextTicket(float value) { Show(textTicket, value); }
void UICurrencyScript::ChangeTextCoin(float value) { Show(textCoin, value); }

void UICurrencyScript::OnEnabled() {
    Ref<GameManager> game = GameManager::Instance();
    game->OnLpChange.Add(this, &UICurrencyScript::ChangeTextLp);
    game->OnCrystalChange.Add(this, &UICurrencyScript::ChangeTextMp);
    game->OnTicketChange.Add(this, &UICurrencyScript::ChangeTextTicket);
    game->OnCoinChange.Add(this, &UICurrencyScript::ChangeTextCoin);
    // The events tell only of changes from now on, so without these calls the texts would keep old
    // figures until the next change.
    ChangeTextLp(game->moneyLp());
    ChangeTextMp(game->moneyCrystal());
    ChangeTextTicket(game->moneyTicket());
    ChangeTextCoin(game->moneyCoin());
    // The flags are applied on enabling, so a flag changed later takes effect the next time the
    // component is enabled.
    if (ticketPanel) ticketPanel->SetActive(showTicketPanel);
    if (coinPanel) coinPanel->SetActive(showCoinPanel);
}

void UICurrencyScript::OnDisabled() {
    // GameManager may already be gone, and then there is nothing to leave. Otherwise each Remove
    // matches an Add in OnEnabled, so that enabling again does not subscribe twice.
    if (!GameManager::HasInstance()) return;
    Ref<GameManager> game = GameManager::Instance();
    game->OnLpChange.Remove(this, &UICurrencyScript::ChangeTextLp);
    game->OnCrystalChange.Remove(this, &UICurrencyScript::ChangeTextMp);
    game->OnTicketChange.Remove(this, &UICurrencyScript::ChangeTextTicket);
    game->OnCoinChange.Remove(this, &UICurrencyScript::ChangeTextCoin);
}
