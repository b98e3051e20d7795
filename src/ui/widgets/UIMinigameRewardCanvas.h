#pragma once

#include "characters/LookAtCamScript.h"
#include "ui/widgets/RewardIcons.h"

/// Shows pictures of what can be won while the player is near. Up to six stand still, more go round.
class UIMinigameRewardCanvas : public LookAtCamScript, public RewardIcons {
    COMPONENT(UIMinigameRewardCanvas, LookAtCamScript);

  public:
    /// Nothing while it is open. The icons stay laid out for the next time, unless they are to be forgotten.
    void AnimOpen(const std::vector<Asset<Sprite>>& rewards, bool clearChacheOnClose);
    void AnimClose();
    /// Stays between map and quest, however far aside the player looks.
    void UpdateLookAtPlayer() override;

  protected:
    void OnStarted() override;

  private:
    void Initialize();
    void SetRewardList(const std::vector<Asset<Sprite>>& rewards);
    std::vector<Asset<Sprite>> _rewardListChace;  ///< laid out now
    bool _clearChacheOnClose = false;
    bool _isInitialized = false;
};
