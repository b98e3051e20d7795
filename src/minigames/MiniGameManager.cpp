#include "minigames/MiniGameManager.h"

DESCRIBE(MiniGameManager) {
    FIELDS(miniGameList);
}

void MiniGameManager::ForEach(const std::function<void(BaseMiniGame&)>& speak) const {
    for (const Ref<BaseMiniGame>& game : miniGameList) {
        if (game && game->miniGameType == miniGameType) speak(*game);
    }
}
