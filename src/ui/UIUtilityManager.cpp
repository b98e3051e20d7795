#include "ui/UIUtilityManager.h"

#include <algorithm>

#include "core/GameInputManager.h"
#include "core/GameManager.h"
#include "core/animation/AnimationOpenClose.h"
#include "core/animation/TweenAnimationController.h"
#include "core/language/PopUpWindowPageScript.h"
#include "core/language/UITextLanguage.h"
#include "engine/Time.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "player/PlayerScript.h"
#include "ui/OpenClosePopUp.h"

DESCRIBE(UIUtilityManager) {
    FIELDS(_fadeTransitionCG, _fadeInTransition, _fadeOutTransition, _loaderScreenGO, autosaveIcon, popUpWindow,
           popUpWindowTitle, popUpWindowPages, popUpWindowPageNavBtns, popUpWindowOkButton, popUpNoticeTitleColor,
           popUpAlertTitleColor, popUpSuccessTitleColor, popUpWindow2Btns, popUpWindow2BtnsTitle,
           popUpWindow2BtnsContent, popUpWindow2BtnsYesButton, popUpWindow2BtnsNoButton, popUpWindow2BtnsYesBtnText,
           popUpWindow2BtnsNoBtnText, cloudSaveFeedbackPanel, cloudSaveInProgress, cloudSaveSuccess, cloudSaveFailed,
           cloudSaveTimeoutDuration, cloudSaveResultDuration);
    OPERATIONS(NavigatePopUpContentPage, ClosePopUpWindow, ClosePopUpWindow2Btns, DoneLoaderScreen);
}

static void Show(const Ref<Object>& object, bool shown) {
    if (object) object->SetActive(shown);
}

static void SetListener(UIUtilityManager* owner, const Ref<Button>& button, const std::function<void()>& listener) {
    if (!button) return;
    button->onClick.RemoveListeners();
    if (listener) button->onClick.Add(owner, listener);
}

// --- windows

void UIUtilityManager::Lock(bool lock) {
    popUpLockInputPauseGame = lock;
    if (!lock || !GameManager::HasInstance()) return;
    prevInUIPanel |= GameInputManager::Instance()->isInUIPanel;
    prevInClaimRewardPanel |= GameInputManager::Instance()->isInClaimRewardPanel;
    if (PlayerScript::HasInstance()) {
        Ref<PlayerScript> player = PlayerScript::Instance();
        player->SetCursor(true);
        player->SetLook(false);
        player->SetPlayerCanMove(false);
    }
    Time::SetPauseFactor(0);
}

void UIUtilityManager::Unlock() {
    // A screen that was open before goes on holding the game.
    if (popUpLockInputPauseGame && !prevInUIPanel && !prevInClaimRewardPanel && GameManager::HasInstance()) {
        if (PlayerScript::HasInstance()) {
            Ref<PlayerScript> player = PlayerScript::Instance();
            player->SetCursor(false);
            player->SetLook(true);
            player->SetPlayerCanMove(true);
        }
        Time::SetPauseFactor(1);
    }
    popUpLockInputPauseGame = prevInUIPanel = prevInClaimRewardPanel = false;
}

void UIUtilityManager::ShowPopUpWindow(PopUpWindowTypeEnum type, const std::vector<PopUpWindowContent>& contents,
                                       std::function<void()> OnOkBtnClicked, bool lockInputAndPauseGame,
                                       bool allPagesNeedToBeSeen) {
    struct Title {
        const char* key;
        Paint color;
    };
    const Title titles[] = {{"popup_window_notice_title", popUpNoticeTitleColor},
                            {"popup_window_alert_title", popUpAlertTitleColor},
                            {"popup_window_success_title", popUpSuccessTitleColor},
                            {"popup_window_tutorial_title", popUpNoticeTitleColor}};
    if (popUpWindowTitle) {
        popUpWindowTitle->SetStringID(titles[int(type)].key);
        popUpWindowTitle->SetColor(titles[int(type)].color);
    }
    popUpPageLength = int(std::min(contents.size(), popUpWindowPages.size()));
    for (int i = 0; i < popUpPageLength; ++i) popUpWindowPages[size_t(i)]->SetUI(contents[size_t(i)]);
    ShowPage(0);
    Show(popUpWindowPageNavBtns, contents.size() > 1);
    bool mustRead = allPagesNeedToBeSeen && contents.size() > 1;
    pagesSeen = mustRead ? std::vector{0} : std::vector<int>{};
    if (popUpWindowOkButton) popUpWindowOkButton->object()->SetActive(!mustRead);
    SetListener(this, popUpWindowOkButton, OnOkBtnClicked);
    Lock(lockInputAndPauseGame);
    if (popUpWindow) popUpWindow->OpenMenu();
}

void UIUtilityManager::ShowPage(int index) {
    currPopUpPageIdx = index;
    for (size_t i = 0; i < popUpWindowPages.size(); ++i) popUpWindowPages[i]->object()->SetActive(int(i) == index);
}

void UIUtilityManager::NavigatePopUpContentPage(bool isNext) {
    if (popUpPageLength == 0) return;
    ShowPage((currPopUpPageIdx + (isNext ? 1 : -1) + popUpPageLength) % popUpPageLength);
    if (std::find(pagesSeen.begin(), pagesSeen.end(), currPopUpPageIdx) == pagesSeen.end()) {
        pagesSeen.push_back(currPopUpPageIdx);
    }
    if (int(pagesSeen.size()) == popUpPageLength) popUpWindowOkButton->object()->SetActive(true);
}

void UIUtilityManager::ClosePopUpWindow() {
    popUpWindow->CloseMenu();
    Unlock();
}

void UIUtilityManager::ShowPopUpWindow2Btns(const PopUpWindow2BtnsData& data) {
    if (!popUpWindow2Btns) return;
    popUpWindow2BtnsTitle->SetStringID(data.titleStringID);
    popUpWindow2BtnsTitle->SetColor(data.titleColor);
    popUpWindow2BtnsContent->SetStringIDText(data.contentStringID, data.contentSubText);
    popUpWindow2BtnsYesBtnText->SetStringID(data.yesBtnStringID);
    popUpWindow2BtnsNoBtnText->SetStringID(data.noBtnStringID);
    SetListener(this, popUpWindow2BtnsYesButton, data.OnYesBtnClicked);
    SetListener(this, popUpWindow2BtnsNoButton, data.OnNoBtnClicked);
    Lock(data.lockInputAndPauseGame);
    popUpWindow2Btns->OpenMenu();
}

void UIUtilityManager::ClosePopUpWindow2Btns() {
    popUpWindow2Btns->CloseMenu();
    Unlock();
}

// --- fades

void UIUtilityManager::Fade(const TweenAnimationData& preset, float delay, float duration, Easing easing, bool isIn,
                            std::function<void()> start, std::function<void()> done) {
    TweenAnimationData fade = preset;
    if (delay != -1) fade.StartDelay = delay;
    if (duration != -1) fade.Duration = duration;
    fade.Easing = easing;
    Ref<Object> overlay = _fadeTransitionCG ? Ref<Object>(_fadeTransitionCG->object()) : Ref<Object>(object());
    Tween::CancelAll(overlay);
    if (_fadeTransitionCG) {
        // What is black already stays black, in place of a flash.
        if (isIn && _fadeTransitionCG->alpha == 1) fade.ValueFrom = {1, 0, 0};
        overlay->SetActive(true);
    } else {
        fade.AnimationTypeEnum = AnimationType::None;
    }
    TweenAnimationController::AnimateWithEvents(overlay, fade, {}, std::move(start), std::move(done));
}

void UIUtilityManager::FadeTransition(const FadeTransitionData& data) {
    Fade(_fadeInTransition, data.fadeInStartDelay, data.fadeInDur, data.fadeInType, true, data.onFadeInStart,
         [this, data] {
             if (!data.prioritizeInvoke && data.onFadeInDone) data.onFadeInDone();
             Fade(_fadeOutTransition, data.fadeOutStartDelay, data.fadeOutDur, data.fadeOutType, false,
                  data.onFadeOutStart, [this, data] {
                      if (data.onFadeOutDone) data.onFadeOutDone();
                      if (_fadeTransitionCG) _fadeTransitionCG->object()->SetActive(false);
                  });
             if (data.prioritizeInvoke && data.onFadeInDone) data.onFadeInDone();
         });
}

// --- loader, icons

void UIUtilityManager::StartLoaderScreen(float duration, const std::string&, std::function<void()> onFullDuration,
                                         bool ignoreTimeScale) {
    DoneLoaderScreen();
    isLoaderShown_ = true;
    Show(_loaderScreenGO, true);
    if (duration < 0) return;
    _tweenLoaderScreen = Tween::Later(Ref<Object>(object()), duration, [this, onFullDuration] {
                             DoneLoaderScreen();
                             if (onFullDuration) onFullDuration();
                         }).RealTime(ignoreTimeScale).Id();
}

void UIUtilityManager::DoneLoaderScreen() {
    Tween::Cancel(_tweenLoaderScreen);
    _tweenLoaderScreen = -1;
    isLoaderShown_ = false;
    Show(_loaderScreenGO, false);
}

void UIUtilityManager::ShowAutoSaveIcon(float duration) {
    Tween::Cancel(_tweenAutosaveIcon);
    _tweenAutosaveIcon = -1;
    Show(autosaveIcon, true);
    if (duration < 0) return;
    _tweenAutosaveIcon =
        Tween::Later(Ref<Object>(object()), duration, [this] { Show(autosaveIcon, false); }).RealTime().Id();
}

void UIUtilityManager::SetCloudSaveState(int state) {
    cloudSaveState_ = state;
    Show(cloudSaveInProgress, state == 0);
    Show(cloudSaveSuccess, state == 1);
    Show(cloudSaveFailed, state == -1);
}

void UIUtilityManager::StartCloudSaveFeedback() {
    Tween::Cancel(_tweenCloudSaveProgress);
    Tween::Cancel(_tweenCloudSaveResult);
    SetCloudSaveState(0);
    if (cloudSaveFeedbackPanel) cloudSaveFeedbackPanel->ButtonAnimationOpen();
    _tweenCloudSaveProgress = Tween::Later(Ref<Object>(object()), cloudSaveTimeoutDuration, [this] {
                                  SetCloudSaveState(-1);
                                  SetCloudSaveResultTimer();
                              }).RealTime().Id();
}

void UIUtilityManager::CloudSaveComplete() {
    if (cloudSaveState_ != 0) return;
    Tween::Cancel(_tweenCloudSaveProgress);
    SetCloudSaveState(1);
    SetCloudSaveResultTimer();
}

void UIUtilityManager::SetCloudSaveResultTimer() {
    Tween::Cancel(_tweenCloudSaveResult);
    _tweenCloudSaveResult = Tween::Later(Ref<Object>(object()), cloudSaveResultDuration, [this] {
                                if (cloudSaveFeedbackPanel) cloudSaveFeedbackPanel->ButtonAnimationClose();
                            }).RealTime().Id();
}
