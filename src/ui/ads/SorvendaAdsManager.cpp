/*
 * Plays one rewarded video at a time and reports its outcome to whoever asked. ShowRewarded stores
 * both callbacks, takes the holds on music, player and keys, and starts the video.
 * RewardedCompleteMethod ends each of these again and then answers.
 */
#include "ui/ads/SorvendaAdsManager.h"

#include "platform/RewardedVideo.h"
#include "ui/PopupTextManager.h"

DESCRIBE(SorvendaAdsManager) {}

void SorvendaAdsManager::InitializeAwake() { RewardedVideo::Get().Initialise(); }

void SorvendaAdsManager::ShowRewarded(std::function<void()> actionSuccess, std::function<void()> actionFail) {
    _currentActionSuccess = std::move(actionSuccess);
    _currentActionFail = std::move(actionFail);
    silence = MusicHold(this, MusicRank::Moment, "");
    RewardedVideo& video = RewardedVideo::Get();
    // With no video to show, the failure is answered before ShowRewarded returns. Only the music
    // hold has been taken by then.
    if (!video.IsAvailable()) return RewardedCompleteMethod(false);
    hold = PlayerHold(this, kWalk | kLook | kAct | kTime | kPointer);
    keys.emplace(this);
    video.Show([self = Ref<SorvendaAdsManager>(this)](bool completed) {
        if (self) self->RewardedCompleteMethod(completed);
    });
}

void SorvendaAdsManager::RewardedCompleteMethod(bool completed) {
    log::Info("Completed: {}", completed);
    // Taken out first: what is given may lead to the next video.
    auto success = std::exchange(_currentActionSuccess, nullptr);
    auto fail = std::exchange(_currentActionFail, nullptr);
    hold.Release();
    keys.reset();
    silence.Release();
    if (!completed) PopupTextManager::Instance()->topPopup->AddNotify(TEXT_ADS_FAIL);
    // Answering comes last, when the holds are released, so a callback that starts another video
    // doesn't lose the new ones.
    if (const auto& answer = completed ? success : fail) answer();
}
