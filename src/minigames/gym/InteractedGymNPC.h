// The trainer's barbell: starts the workout, and makes the player stronger after it.
#pragma once

#include "core/SceneInstance.h"
#include "minigames/BaseMiniGame.h"
#include "minigames/gym/GymEquipment.h"

enum class SkillStatBuffTypeEnum : int;

class InteractedGymNPC : public SceneInstance<InteractedGymNPC> {
    COMPONENT(InteractedGymNPC, SceneInstance);

  public:
    MiniGameType miniGameType = MiniGameType::Gym;
    int payment = 100;               ///< Lp for the trainer
    float defaultScore = 5;          ///< for one lift
    std::string id;                  ///< among the things done today
    bool overrideThisValue = true;   ///< sets the next two, else those of the game before stay
    int maxScore = 100;              ///< 0 or less: 100
    float timer = 30;                ///< seconds
    bool isUsingFade = true;
    Ref<Object> gymCamera, gymObject;
    int defaultHealthIncrease = 2;   ///< without skills
    Event<> OnPerfect, OnSuccess, OnFailed, OnCancelled;

    /// False when the game didn't open.
    bool Execute();
    /// For OnSuccess. The trainer has time again tomorrow.
    void AddHP();
    int GetHealthIncreaseValue() const { return defaultHealthIncrease + int(addHpSkillBuff); }
    void RecalculateSkillBuff();
    GymEquipment Equipment() const { return {gymCamera, gymObject, isUsingFade}; }

  protected:
    void OnStarted() override;

  private:
    void SkillBuffChangedListener(SkillStatBuffTypeEnum buffType);
    float addHpSkillBuff = 0;
};
