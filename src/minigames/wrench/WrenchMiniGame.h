// Repairing: turn a bolt until the thing works again.
#pragma once

#include "minigames/BaseMiniGame.h"

namespace engine {
class Button;
}
class TargetInteractPickableMinigame;
class WrenchRotateOnDrag;

class WrenchMiniGame : public BaseMiniGame {
    COMPONENT(WrenchMiniGame, BaseMiniGame);

  public:
    Ref<WrenchRotateOnDrag> wrenchObject;
    Ref<Object> infoObj;      ///< what to do
    Ref<Button> closeButton;

    // Has to come before the turning: without a target the wrench ignores drags. The target itself
    // must not be null.
    void SetWrench(const Ref<TargetInteractPickableMinigame>& target);

    void Init() override;
    bool Call() override;
    void ResetState(bool isPlayerOnMiniGame) override;
    // Called by EndGame once the slider is full, so there is no failing result to choose.
    void CheckScore() override { miniGameResult = MiniGameResult::SUCCESS; }
    void SetValueScore(float value) override { valueScore = value; }
    void SetMaxScore(int value) override;
    void SetSpeed(float speed) override;
    void StartGame() override;
    void EndGame() override;
    void ExitMiniGame() override;
    void BackToGame() override;

  protected:
    void Play() override;
    void Abandon() override;

  private:
    void ResetWrenchMiniGame();
    void PutAway();
    void AddTurns(float turns);
    // A whole turn counts as 1, while OnDragRelease passes the share made so far.
    void OnReachTarget() { AddTurns(1); }
    void OnDragRelease();

    // Null until SetWrench; ResetState then switches its camera and wrench along with the view.
    Ref<TargetInteractPickableMinigame> target_;
    float valueScore = 0;     ///< for a full turn
};
