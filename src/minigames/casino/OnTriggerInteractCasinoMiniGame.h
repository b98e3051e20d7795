#pragma once

#include "minigames/OnTriggerInteractMiniGame.h"

/// A table of the casino: there while it is open.
class OnTriggerInteractCasinoMiniGame : public OnTriggerInteractMiniGame {
    COMPONENT(OnTriggerInteractCasinoMiniGame, OnTriggerInteractMiniGame);

  public:
    void Execute() override;
    void LoadStats();  ///< shows or hides itself

  protected:
    void OnStarted() override;
};
