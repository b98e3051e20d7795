/*
 * Shows the totals of both hands; each Show call writes its text first and then fades its panel
 * in, and Hide fades both out.
 */
#include "minigames/casino/blackjack/BlackJackScore.h"

#include <fmt/core.h>

#include "engine/Tween.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Text.h"

DESCRIBE(BlackJackScore) {
    FIELDS(playerScorePanel, bankerScorePanel, playerScore, bankerScore);
}

void BlackJackScore::Fade(const Ref<CanvasGroup>& panel, bool shows) {
    // Ends a fade still running, so that a Hide and a Show in quick succession don't pull the
    // alpha two ways.
    Tween::CancelAll(panel->object());
    Tween::Alpha(panel->object(), shows ? 1 : 0, 0.2f);
}

void BlackJackScore::ShowBanker(int total) {
    bankerScore->text = fmt::format("{}", total);
    Fade(bankerScorePanel, true);
}

void BlackJackScore::ShowPlayer(int total, int least) {
    playerScore->text = least != 0 ? fmt::format("{}/{}", least, total) : fmt::format("{}", total);
    Fade(playerScorePanel, true);
}

void BlackJackScore::Hide() {
    Fade(playerScorePanel, false);
    Fade(bankerScorePanel, false);
}
