#include "minigames/casino/BaseCasinoMiniGame.h"

DESCRIBE(BaseCasinoMiniGame) {}

void BaseCasinoMiniGame::ForceClose() {
    forceClose = true;
    BackToGame();
}
