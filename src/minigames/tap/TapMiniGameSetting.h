#pragma once

#include "engine/Asset.h"

using namespace engine;

class TapMiniGameSetting : public DataAsset {
    DATA_ASSET(TapMiniGameSetting, DataAsset);

  public:
    int normalTapScore = 100, goldTapScore = 300;
    int redTapScore = -200;  ///< a penalty
    float intervalTime = 1;  ///< seconds between two buttons
    int totalObj = 20;       ///< white buttons; the gold and red ones come on top
};
