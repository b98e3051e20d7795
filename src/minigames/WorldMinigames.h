// The games out in the world, fishing and basketball: what must not be used meanwhile, and what unlocks them. Those
// on the screen are in MiniGameManager.h.
#pragma once

#include "core/SceneInstance.h"

namespace engine {
class Collider;
}

ENUM(MinigameID, MinigameFishing = 0, MinigameTreasureHunt = 1, MinigameObstacleCourse = 2, MinigameBasket = 3);

struct MinigameObjectDisabler {
    RECORD(MinigameObjectDisabler);
    MinigameID minigameID = MinigameID::MinigameFishing;
    std::vector<Ref<Collider>> objectToDisable;
};

struct MinigameUnlockCondition {
    RECORD(MinigameUnlockCondition);
    MinigameID minigameID = MinigameID::MinigameFishing;
    std::vector<std::string> completeQuest;  ///< all of them, claimed; none: open from the start
};

class MinigameManager : public SceneInstance<MinigameManager> {
    COMPONENT(MinigameManager, SceneInstance);

  public:
    std::vector<MinigameObjectDisabler> minigames;
    std::vector<Ref<Collider>> generalInteractions;  ///< off while any of the games runs
    std::vector<MinigameUnlockCondition> unlockCondition;

    void MinigamePlayed(MinigameID id) { SetUsable(id, false); }
    void MinigameStopPlayed(MinigameID id) { SetUsable(id, true); }
    /// A game without a condition stays shut.
    bool isMinigameAvailable(MinigameID id) const;

  private:
    void SetUsable(MinigameID id, bool usable) const;
};
