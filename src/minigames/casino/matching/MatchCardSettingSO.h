// The memory game: its cards, and its rules.
#pragma once

#include "engine/Asset.h"
#include "engine/ui/Sprite.h"

using namespace engine;

ENUM(DifficultyMiniGame, Easy = 0, Medium = 1, Hard = 2);

class MatchCardSO : public DataAsset {
    DATA_ASSET(MatchCardSO, DataAsset);

  public:
    std::string cardName;
    int index = 0;  ///< two cards with the same one make a pair
    Asset<Sprite> cardImage;
};

class MatchCardCollectionSO : public DataAsset {
    DATA_ASSET(MatchCardCollectionSO, DataAsset);

  public:
    std::vector<Asset<MatchCardSO>> cards;
};

class MatchCardSettingSO : public DataAsset {
    DATA_ASSET(MatchCardSettingSO, DataAsset);

  public:
    DifficultyMiniGame difficulty = DifficultyMiniGame::Easy;
    int totalCard = 12;  ///< places; an even number
    int rows = 3, columns = 4;
    float timer = 60;    ///< seconds
    int preferredPaddingTopBottom = 0;
    Vec2 spacing{10};
    int amountToPay = 50, reward = 100;  ///< Lp

    void ImposeLimits();
    void OnLoaded() override { ImposeLimits(); }
};
