/*
 * Runs the rounds of a casino table: OpenTable seats the player and lays the table, and
 * OfferNextRound calls the game again unless the casino has closed.
 */
#include "minigames/casino/BaseCasinoMiniGame.h"

#include "minigames/casino/CasinoManager.h"

DESCRIBE(BaseCasinoMiniGame) {}

void BaseCasinoMiniGame::ForceClose() {
    forceClose = true;
    BackToGame();
}

bool BaseCasinoMiniGame::OpenTable(std::function<void()> lay) {
    if (!BaseMiniGame::Call()) return false;
    miniGameState = MiniGameState::NONE;
    BehindFade(0.2f, [this, lay = std::move(lay)] {
        ResetState(true);
        lay();
    });
    return true;
}

void BaseCasinoMiniGame::OfferNextRound(std::function<void()> clear) {
    Ref<CasinoManager> casino = CasinoManager::Instance();
    // This may close the casino and, through ForceClose, this very table, so IsClosed is asked
    // only afterwards.
    casino->CallNPCCasino(miniGameType);
    if (casino->IsClosed()) return;
    Later(0.5f, [this, clear = std::move(clear)] {
        // The table may have been closed during the half second.
        if (forceClose) return;
        clear();
        Call();
    });
}
