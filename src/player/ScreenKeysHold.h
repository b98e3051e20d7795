#pragma once

#include "engine/World.h"
#include "player/PlayerHold.h"

using namespace engine;

/// While one lives, the keys that open screens belong to its owner: the one for the menu leaves a game, say. And when
/// the player turns to another program, time stands still until they are back, in place of the pause screen.
class ScreenKeysHold {
  public:
    explicit ScreenKeysHold(Thing* owner);
    ~ScreenKeysHold();
    ScreenKeysHold(const ScreenKeysHold&) = delete;
    static bool IsHeld() { return count_ > 0; }

  private:
    Thing* owner_;  ///< outlives it
    PlayerHold away_;
    inline static PerWorld<int> count_{0};
};
