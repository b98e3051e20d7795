#pragma once

#include "engine/Asset.h"
#include "engine/ui/Sprite.h"

using namespace engine;

class BlackJackSetting : public DataAsset {
    DATA_ASSET(BlackJackSetting, DataAsset);

  public:
    std::vector<Asset<Sprite>> cardList;  ///< 52 faces: four suits from ace to king
    int maxMoneyToDeal = 1000;
    int valueAds = 100;                   ///< Lp at stake in a round
    float multiplierReward = 2;           ///< of them for a win
};
