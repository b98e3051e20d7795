// Shows what the player was given, card after card, while the game is paused. It never gives anything itself:
//
//     for (auto& reward : rewards) reward->ReceiveReward(false);
//     GameUIScreensManager::Instance()->OpenRewardScreen(rewards);
#pragma once

#include "core/PooledComponent.h"
#include "engine/ui/ScrollView.h"
#include "items/RewardData.h"
#include "items/rewards/UIClaimRewardPrefab.h"
#include "ui/OpenClosePopUp.h"

class ClaimRewardScript : public OpenClosePopUp {
    COMPONENT(ClaimRewardScript, OpenClosePopUp);

  public:
    // --- settings
    Ref<AnimationOpenClose> _container;       ///< holds the cards and the buttons
    Ref<Object> _spawnList;                   ///< the cards' parent
    Ref<UIClaimRewardPrefab> _itemPrefab;
    Ref<AnimationOpenClose> _buttonClaim, _buttonAds;
    Ref<ScrollView> _rect;
    bool _isShowAds = false;                  ///< offers more for watching a video

    // --- written by the screens manager when it opens
    std::vector<RewardData> rewardData;
    std::vector<RewardData> rewardAdsData;
    bool isRewardScreenCalled = false;        ///< a list is being shown: no other one may open

    void SetReward(const std::vector<RewardData>& data);
    void SetRewardedAds(const std::vector<RewardData>& data);  ///< the money of it, in place of the cards shown
    void Claim();                             ///< the button that closes it
    void Ads();

  protected:
    void OnStarted() override;

  private:
    void Reset();
    void ShowCards(const std::vector<RewardData>& data);
    void ScrollTo(float from, float duration, float delay);
    Routine Reveal();
    Routine RevealCards();

    PooledComponent<UIClaimRewardPrefab> _pooledClaimRewardPrefab;
    std::vector<Ref<UIClaimRewardPrefab>> _usedPrefabs;
    RoutineHandle reveal;
    bool _isClaimed = false;
};
