// Shows rewarded videos. Whatever is given for watching one asks here:
//
//     SorvendaAdsManager::Instance()->ShowRewarded([] { /* give it */ });
#pragma once

#include <functional>
#include <optional>

#include "core/MusicHold.h"
#include "core/Singleton.h"
#include "player/ScreenKeysHold.h"

class SorvendaAdsManager : public Singleton<SorvendaAdsManager> {
    COMPONENT(SorvendaAdsManager, Singleton);

  public:
    static constexpr const char* TEXT_ADS_FAIL = "ad-fail";

    /// Calls back one of the two, either of which may be empty. Game and music wait meanwhile, and the player is told when
    /// there was nothing to see. A second video begins anew, and the first one is never answered.
    void ShowRewarded(std::function<void()> actionSuccess, std::function<void()> actionFail = {});

  protected:
    void InitializeAwake() override;

  private:
    void RewardedCompleteMethod(bool completed);

    std::function<void()> _currentActionSuccess, _currentActionFail;
    PlayerHold hold;  ///< the game waits behind the video
    MusicHold silence;
    std::optional<ScreenKeysHold> keys;
};
