#pragma once

#include "minigames/BaseMiniGame.h"
#include "minigames/gym/GymEquipment.h"

/// What the trainer's barbell and one at home have in common: settings of the workout, and what it is good for.
struct GymWorkout : GymEquipment {
    int healthIncrease = 0;
    float defaultScore = 5;         ///< for one lift
    std::string id;                 ///< among the things done today
    bool overrideThisValue = true;  ///< sets the next two, else those of the game before stay
    int maxScore = 100;             ///< 0 or less: 100
    float timer = 30;               ///< seconds

    void SetUp(MiniGameType type);
    void AddHealth() const;  ///< and tells it, once the picture is back
};
