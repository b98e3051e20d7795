#pragma once

#include "engine/Asset.h"

using namespace engine;

class MathertainmentSetting : public DataAsset {
    DATA_ASSET(MathertainmentSetting, DataAsset);

  public:
    int scoreStepMultiplier = 1;  ///< points for each step of a streak
    int maxStack = 10;            ///< right answers in a row from which points rise no further, and questions are hard
    float timer = 15;             ///< seconds for an answer
};
