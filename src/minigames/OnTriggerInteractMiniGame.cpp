#include "minigames/OnTriggerInteractMiniGame.h"

#include "minigames/MiniGameManager.h"

DESCRIBE(OnTriggerInteractMiniGame) {
    FIELDS(miniGameType, OnPerfect, OnSuccess, OnFailed, OnCancelled);
}

void OnTriggerInteractMiniGame::Execute() {
    TriggerEventBaseClass::Execute();
    Ref<OnTriggerInteractMiniGame> self(this);
    Ref<MiniGameManager> games = MiniGameManager::Instance();
    games->SetType(miniGameType);
    games->Call();
    games->SetEvent([self] { self->OnPerfect(); }, [self] { self->OnSuccess(); }, [self] { self->OnFailed(); },
                    [self] { self->OnCancelled(); });
}
