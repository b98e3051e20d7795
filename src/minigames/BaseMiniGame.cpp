#include "minigames/BaseMiniGame.h"

DESCRIBE(BaseMiniGame) {
    FIELDS(miniGameType);
}

void BaseMiniGame::SetEvent(std::function<void()> perfect, std::function<void()> success, std::function<void()> failed,
                            std::function<void()> cancelled) {
    if (perfect) OnPerfect = std::move(perfect);
    if (success) OnSuccess = std::move(success);
    if (failed) OnFailed = std::move(failed);
    if (cancelled) OnCancelled = std::move(cancelled);
}
