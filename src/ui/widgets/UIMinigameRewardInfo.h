#pragma once

#include "interaction/building/BuildItem.h"
#include "ui/widgets/RewardIcons.h"

/// The same strip for items; it stands as it was placed.
class UIMinigameRewardInfo : public Component, public RewardIcons {
    COMPONENT(UIMinigameRewardInfo, Component);

  public:
    void AnimOpen(const std::vector<Asset<BuildSystem::BuildItem>>& rewards);
    void AnimClose() { PlayClosing(this); }

  protected:
    void OnStarted() override { Initialize(); }

  private:
    void Initialize();
    std::vector<Asset<BuildSystem::BuildItem>> _rewardListChace;  ///< laid out now
    bool _isInitialized = false;
};
