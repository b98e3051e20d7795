#pragma once

#include "interaction/building/BuildItem.h"

/// What can be had at a spot.
class MinigameRewardLister : public Component {
    COMPONENT(MinigameRewardLister, Component);

  public:
    bool useCustomRewardList = false;    ///< the list below stays as it is
    Ref<Object> minigameRewardManager;   ///< else it comes from the game of this object (IMinigamePrizes)
    std::vector<Asset<BuildSystem::BuildItem>> rewards;

    void ListMinigameRewards();
    bool isRewardNull() const { return rewards.empty(); }
    std::vector<Asset<Sprite>> GetMinigameRewardList() const;  ///< their pictures

  protected:
    void OnStarted() override;
};
