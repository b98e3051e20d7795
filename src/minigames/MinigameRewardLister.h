#pragma once

#include "interaction/building/BuildItem.h"

/// What can be had at a spot.
class MinigameRewardLister : public Component {
    COMPONENT(MinigameRewardLister, Component);

  public:
    std::vector<Asset<BuildSystem::BuildItem>> rewards;

    bool isRewardNull() const { return rewards.empty(); }
    std::vector<Asset<Sprite>> GetMinigameRewardList() const;  ///< their pictures
};
