// The way to every small game of a scene: choose a type, then speak to the games of that type.
//
//     games->miniGameType = MiniGameType::Wrench;
//     games->ForEach([](BaseMiniGame& game) { game.Call(); });
#pragma once

#include "core/SceneInstance.h"
#include "minigames/BaseMiniGame.h"

class MiniGameManager : public SceneInstance<MiniGameManager> {
    COMPONENT(MiniGameManager, SceneInstance);

  public:
    MiniGameType miniGameType = MiniGameType::Tap;
    std::vector<Ref<BaseMiniGame>> miniGameList;

    void ForEach(const std::function<void(BaseMiniGame&)>& speak) const;
};
