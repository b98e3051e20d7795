// A loot box: what it costs and what may be in it.
#pragma once

#include "items/RewardData.h"

/// Rewards that are equally likely among each other.
struct ProbabilityGroup {
    RECORD(ProbabilityGroup);
    std::vector<RewardData> items;
    int probability = 0;        ///< weight against the other groups; they need not add up to 100
    float trueProbability = 0;  ///< in percent of all weights; worked out, not written in files
};

class CaseConfig : public DataAsset {
    DATA_ASSET(CaseConfig, DataAsset);

  public:
    TextKey caseNameID;
    Asset<Sprite> caseSprite;
    float spinDur = 2;                    ///< seconds of the first run of the reel
    MoneyType moneyType = MoneyType::Lp;
    int buyPrice = 0;                     ///< of one; 0: not for sale
    std::vector<RewardData> fillerItems;  ///< pass by on the reel, never drawn; at least one
    std::vector<ProbabilityGroup> probabilityGroups;
    bool isReceiveStarOnSpin = false;     ///< tickets come with each, when it is paid in crystals
    float receiveStarValue = 1;
    bool isPC = false;                    ///< things for the computers

    /// Every reward that can be drawn, group after group.
    const std::vector<RewardData>& ItemList() const { return _itemList; }
    void BuildItemList();
    int GetTotalWeight() const;
    /// -1 after a complaint when no group has a weight.
    int SelectRandomGroupWithProbabilities() const;
    bool CheckPurchasedMoney(float val, int multiplier) const { return val >= float(buyPrice) * float(multiplier); }
    bool GivesTickets() const { return moneyType == MoneyType::Crystal && isReceiveStarOnSpin; }

    void OnLoaded() override { BuildItemList(); }

  private:
    std::vector<RewardData> _itemList;
};
