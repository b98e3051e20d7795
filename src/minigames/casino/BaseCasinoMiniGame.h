#pragma once

#include "minigames/BaseMiniGame.h"

/// A table of the casino, which may close it for the day.
class BaseCasinoMiniGame : public BaseMiniGame {
    COMPONENT(BaseCasinoMiniGame, BaseMiniGame);

  public:
    void ForceClose();
    void ResetMiniGame() { forceClose = false; }
    void AddAchievementCasino() { AddAchievement(); }  ///< for a round that pays

  protected:
    BaseCasinoMiniGame() = default;
    /// Sits the player down behind a fade, and then lays the table. False when refused.
    bool OpenTable(std::function<void()> lay);
    /// Offers the next round once the last one is cleared away, unless the casino closes now.
    void OfferNextRound(std::function<void()> clear);
};
