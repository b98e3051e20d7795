/*
 * Plays the reward screen as a timed show. SetReward opens the panel, clears the last show, lays
 * out pooled cards at zero size and starts Reveal, which scrolls the list while RevealCards grows
 * the cards one by one, and then brings in the buttons. SetRewardedAds swaps the cards and runs
 * only the growing part again. Claim closes the panel and lets go of what the screen held while
 * open.
 */
#include "items/rewards/ClaimRewardScript.h"

#include "core/animation/AnimationOpenClose.h"
#include "core/sound/AudioManager.h"
#include "engine/Tween.h"
#include "game/GameInputManager.h"
#include "ui/PopupTextManager.h"

DESCRIBE(ClaimRewardScript) {
    FIELDS(_container, _spawnList, _itemPrefab, _buttonClaim, _buttonAds, _rect, _isShowAds);
    OPERATIONS(Claim, Ads);
}

namespace {
// Seconds of real time: the game is paused meanwhile.
constexpr float kBeforeReveal = 0.7f;
constexpr float kBeforeScroll = 0.6f;
constexpr float kCardGrows = 0.5f;
constexpr float kBetweenCards = 0.3f;
constexpr float kAdsScroll = 1.2f;
}  // namespace

void ClaimRewardScript::OnStarted() {
    if (isRewardScreenCalled) return;  // opened before its first frame
    Reset();
    _container->object()->SetActive(false);
}

void ClaimRewardScript::Reset() {
    _buttonClaim->object()->SetActive(false);
    _buttonAds->object()->SetActive(false);
    _isClaimed = false;
    // RevealCards reads _usedPrefabs afresh after each wait, so a routine left running would carry
    // on with the next list's cards.
    reveal.Stop();
    _pooledClaimRewardPrefab.ReturnItemComponentAll();
    _usedPrefabs.clear();
}

void ClaimRewardScript::SetReward(const std::vector<RewardData>& data) {
    _container->ButtonAnimationOpen();
    Reset();
    OpenMenu();
    PopupTextManager::Instance()->topPopup->PutOff();
    ShowCards(data);
    reveal = StartRoutine(Reveal());
}

void ClaimRewardScript::ShowCards(const std::vector<RewardData>& data) {
    _pooledClaimRewardPrefab.InitializePooledComponent(int(data.size()), _itemPrefab, _spawnList,
                                                       [&](int i, Ref<UIClaimRewardPrefab> card) {
                                                           card->Show(data[size_t(i)]);
                                                           // Zero size hides the card until RevealCards grows
                                                           // it to 1.
                                                           card->object()->SetLocalScale(Vec3(0));
                                                           card->object()->SetActive(true);
                                                       });
    _usedPrefabs = _pooledClaimRewardPrefab.ListUsedComponent();
}

void ClaimRewardScript::ScrollTo(float from, float duration, float delay) {
    // Set at once, because the tween may start after a delay and the list must stand at `from`
    // until then.
    _rect->SetScrolled({from, 0});
    Tween::Value(_rect->object(), from, 1, duration, [this](float share) { _rect->SetScrolled({share, 0}); })
        .Delay(delay).RealTime();
}

Routine ClaimRewardScript::Reveal() {
    co_await RealSeconds(kBeforeReveal);
    AudioManager::Instance()->PlaySFX("Claim Reward");
    // Scrolling lasts as long as the cards take to appear but starts 0.6 s later, so the first
    // cards are seen before they move away. With five cards both take 1.5 s, and the scroll ends
    // 2.1 s after the first card began to grow.
    ScrollTo(0, kBetweenCards * float(_usedPrefabs.size()), kBeforeScroll);
    co_await RevealCards();
    _buttonClaim->ButtonAnimationOpen();
    if (_isShowAds) _buttonAds->ButtonAnimationOpen();
}

Routine ClaimRewardScript::RevealCards() {
    for (size_t i = 0; i < _usedPrefabs.size(); ++i) {
        Tween::Scale(_usedPrefabs[i]->object(), Vec3(1), kCardGrows).Ease(Easing::OutQuad).RealTime();
        AudioManager::Instance()->PlaySFX("Drama");
        // Shorter than the 0.5 s a card needs to grow, so each card starts while the one before it
        // still has 0.2 s to go.
        co_await RealSeconds(kBetweenCards);
    }
}

void ClaimRewardScript::Claim() {
    // A second tap while the panel closes ends here. Reset clears the flag for the next list.
    if (std::exchange(_isClaimed, true)) return;
    _container->ButtonAnimationClose();
    rewardData.clear();
    rewardAdsData.clear();
    GameInputManager::Instance()->SetIsInClaimRewardPanel(false);
    isRewardScreenCalled = false;
    PopupTextManager::Instance()->topPopup->ReleaseNotif();
}

// --- more for watching a video

void ClaimRewardScript::SetRewardedAds(const std::vector<RewardData>& data) {
    _buttonAds->object()->SetActive(false);
    std::vector<RewardData> money;
    for (const RewardData& reward : data) {
        if (reward.RewardType == RewardTypeEnum::Lp || reward.RewardType == RewardTypeEnum::Crystal) money.push_back(reward);
    }
    ShowCards(money);
    ScrollTo(_rect->Scrolled().x, kAdsScroll, 0);
    reveal.Stop();
    // Not Reveal, which would wait again and could bring back the ads button just hidden.
    reveal = StartRoutine(RevealCards());
}

void ClaimRewardScript::Ads() {
    _buttonAds->object()->SetActive(false);
}
