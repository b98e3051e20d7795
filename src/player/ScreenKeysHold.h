#pragma once

#include "engine/World.h"
#include "player/PlayerHold.h"

using namespace engine;

/// While one lives, the keys that open screens belong to its owner: the one for the menu leaves a game, say. And when
/// the player turns to another program, time stands still until they are back, in place of the pause screen.
/// What comes later lies over the rest, and the keys are its alone.
class ScreenKeysHold {
  public:
    explicit ScreenKeysHold(Thing* owner);
    ~ScreenKeysHold();
    ScreenKeysHold(const ScreenKeysHold&) = delete;
    static bool IsHeld() { return !holds_->empty(); }
    bool IsOnTop() const { return !holds_->empty() && holds_->back() == this; }

  private:
    Thing* owner_;  ///< outlives it
    PlayerHold game_, away_;
    inline static PerWorld<std::vector<const ScreenKeysHold*>> holds_;
};
