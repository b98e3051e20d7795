// What lies on the table of the pick, and what it pays.
#pragma once

#include "engine/Asset.h"
#include "engine/audio/Sounds.h"
#include "engine/ui/Sprite.h"

using namespace engine;

/// One kind of card.
class CasiyesCardSO : public DataAsset {
    DATA_ASSET(CasiyesCardSO, DataAsset);

  public:
    int id = 1;                  ///< 1 the ace, 2 to 10 the numbers, 11 jack, 12 queen, 13 king
    float percentage = 1;        ///< of the stake that it pays: 0.5 for half
    float percentageChance = 0;  ///< how likely a pick becomes this kind, of 100
    std::vector<Asset<Sprite>> cardImage;  ///< one of them
    SoundName audioName;         ///< when it pays
};

class CasiyesSettings : public DataAsset {
    DATA_ASSET(CasiyesSettings, DataAsset);

  public:
    std::vector<Asset<CasiyesCardSO>> cards;  ///< one card of each kind lies on the table
    int amountToPay = 100;                    ///< Lp
};
