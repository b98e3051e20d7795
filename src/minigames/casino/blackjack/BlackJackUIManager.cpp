/*
 * Switches the three outcome panels in one pass, so that showing one hides the others; the amount
 * won is written before its panel comes up.
 */
#include "minigames/casino/blackjack/BlackJackUIManager.h"

#include <fmt/core.h>

#include "engine/ui/Text.h"

DESCRIBE(BlackJackUIManager) {
    FIELDS(winPanel, losePanel, tiePanel, winText);
}

void BlackJackUIManager::ShowOnly(const Ref<Object>& shown) {
    for (const Ref<Object>& panel : {winPanel, losePanel, tiePanel}) panel->SetActive(panel == shown);
}

void BlackJackUIManager::ActiveWinUI(int amount) {
    winText->text = fmt::format("{}", amount);
    ShowOnly(winPanel);
}
