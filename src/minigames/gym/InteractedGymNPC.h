// The trainer's barbell: starts the workout, and makes the player stronger after it.
#pragma once

#include "core/SceneInstance.h"
#include "minigames/gym/GymWorkout.h"

enum class SkillStatBuffTypeEnum : int;

class InteractedGymNPC : public SceneInstance<InteractedGymNPC>, public GymWorkout {
    COMPONENT(InteractedGymNPC, SceneInstance);

  public:
    MiniGameType miniGameType = MiniGameType::Gym;
    int payment = 100;               ///< Lp for the trainer
    int defaultHealthIncrease = 2;   ///< without skills
    Event<> OnPerfect, OnSuccess, OnFailed, OnCancelled;

    /// False when the game didn't open.
    bool Execute();
    int GetHealthIncreaseValue() const { return defaultHealthIncrease + int(addHpSkillBuff); }
    void RecalculateSkillBuff();

  protected:
    void OnStarted() override;

  private:
    void SkillBuffChangedListener(SkillStatBuffTypeEnum buffType);
    float addHpSkillBuff = 0;
};
