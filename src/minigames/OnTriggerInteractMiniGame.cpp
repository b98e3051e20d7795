/*
 * Chooses the game type, opens the game and hands it callbacks that pay out rewards and raise this
 * object's events. The type is set first because Call and SetEvent reach only the games of that
 * type.
 */
#include "minigames/OnTriggerInteractMiniGame.h"

#include "minigames/MiniGameManager.h"
#include "ui/GameUIScreensManager.h"

DESCRIBE(OnTriggerInteractMiniGame) {
    FIELDS(miniGameType, perfectRewards, successRewards, OnPerfect, OnSuccess, OnFailed, OnCancelled);
}

static void Give(const std::vector<RewardData>& rewards) {
    // Without rewards no reward screen opens; the caller still raises its event.
    if (rewards.empty()) return;
    for (const RewardData& one : rewards) one.ReceiveReward(false);
    GameUIScreensManager::Instance()->OpenRewardScreen(rewards);
}

void OnTriggerInteractMiniGame::Execute() {
    TriggerEventBaseClass::Execute();
    Ref<OnTriggerInteractMiniGame> self(this);
    Ref<MiniGameManager> games = MiniGameManager::Instance();
    games->SetType(miniGameType);
    games->Call();
    // The reward lists are read when the game is won, not when it opens.
    auto win = [self](const std::vector<RewardData>& rewards, Event<>& event) {
        Give(rewards);
        event();
    };
    games->SetEvent([self, win] { win(self->perfectRewards, self->OnPerfect); },
                    [self, win] { win(self->successRewards, self->OnSuccess); }, [self] { self->OnFailed(); },
                    [self] { self->OnCancelled(); });
}
