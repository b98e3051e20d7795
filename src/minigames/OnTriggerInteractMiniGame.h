#pragma once

#include "interaction/TriggerEventBaseClass.h"
#include "items/RewardData.h"
#include "minigames/BaseMiniGame.h"

/// Opens a game of its kind and tells its listeners how it went.
class OnTriggerInteractMiniGame : public TriggerEventBaseClass {
    COMPONENT(OnTriggerInteractMiniGame, TriggerEventBaseClass);

  public:
    MiniGameType miniGameType = MiniGameType::Tap;
    std::vector<RewardData> perfectRewards, successRewards;
    Event<> OnPerfect, OnSuccess, OnFailed, OnCancelled;

    void Execute() override;
};
