#pragma once

#include "engine/World.h"

class TargetInteractPickableMinigame;
using namespace engine;

ENUM(MiniGameType, Tap = 0, Wrench = 1, Gym = 2, MatchCard = 3, BlackJack = 4, Casiyes = 5, CutTheBomb = 6,
     Mathertainment = 7);

/// A small game that the player plays on the screen. Whoever starts it goes through MiniGameManager.
class BaseMiniGame : public Component {
    COMPONENT(BaseMiniGame, Component);

  public:
    MiniGameType miniGameType = MiniGameType::Tap;

    virtual void Call() = 0;  ///< opens it
    virtual void SetMaxScore(int) {}
    virtual void SetValueScore(float) {}  ///< points for one good move
    virtual void SetSpeed(float) {}
    virtual void SetWrench(const Ref<TargetInteractPickableMinigame>&) {}  ///< what is being repaired
    /// What becomes of the outcome; an empty one leaves the one before.
    void SetEvent(std::function<void()> perfect, std::function<void()> success, std::function<void()> failed,
                  std::function<void()> cancelled);

  protected:
    BaseMiniGame() = default;
    std::function<void()> OnPerfect, OnSuccess, OnFailed, OnCancelled;
};
