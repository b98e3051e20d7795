// What any part of the game may show over everything: messages, questions, a fade to black, a loader.
#pragma once

#include "core/Singleton.h"
#include "core/animation/TweenAnimationData.h"
#include "engine/render/Palette.h"
#include "ui/PopUpWindowContent.h"

namespace engine {
class Button;
class CanvasGroup;
class TextField;
}  // namespace engine
class AnimationOpenClose;
class OpenClosePopUp;
class PopUpWindowPageScript;
class UITextLanguage;

/// A fade to black and back. The caller's work is done in onFadeInDone, when nothing can be seen.
struct FadeTransitionData {
    std::function<void()> onFadeInStart, onFadeInDone, onFadeOutStart, onFadeOutDone;
    float fadeInStartDelay = -1, fadeInDur = 0.25f;  ///< seconds; -1: that of the preset
    float fadeOutStartDelay = 1, fadeOutDur = 0.25f;
    Easing fadeInType = Easing::InSine, fadeOutType = Easing::OutSine;
    bool prioritizeInvoke = false;  ///< the way back begins before onFadeInDone
};

/// A question with two buttons.
struct PopUpWindow2BtnsData {
    std::string titleStringID;
    Color titleColor;
    std::string contentStringID;
    std::vector<SubstituteText> contentSubText;
    std::function<void()> OnYesBtnClicked, OnNoBtnClicked;
    std::string yesBtnStringID = "general_ok", noBtnStringID = "general_no";
    bool lockInputAndPauseGame = false;
};

class UIUtilityManager : public Singleton<UIUtilityManager> {
    COMPONENT(UIUtilityManager, Singleton);

  public:
    // --- the parts; those that are unset are passed over
    Ref<CanvasGroup> _fadeTransitionCG;  ///< black over everything
    TweenAnimationData _fadeInTransition, _fadeOutTransition;
    Ref<Object> _loaderScreenGO;
    Ref<Object> autosaveIcon;
    Ref<OpenClosePopUp> popUpWindow;
    Ref<UITextLanguage> popUpWindowTitle;
    std::vector<Ref<PopUpWindowPageScript>> popUpWindowPages;
    Ref<Object> popUpWindowPageNavBtns;
    Ref<Button> popUpWindowOkButton;
    Paint popUpNoticeTitleColor, popUpAlertTitleColor, popUpSuccessTitleColor;
    Ref<OpenClosePopUp> popUpWindow2Btns;
    Ref<UITextLanguage> popUpWindow2BtnsTitle, popUpWindow2BtnsContent;
    Ref<Button> popUpWindow2BtnsYesButton, popUpWindow2BtnsNoButton;
    Ref<UITextLanguage> popUpWindow2BtnsYesBtnText, popUpWindow2BtnsNoBtnText;
    Ref<AnimationOpenClose> cloudSaveFeedbackPanel;
    Ref<Object> cloudSaveInProgress, cloudSaveSuccess, cloudSaveFailed;
    float cloudSaveTimeoutDuration = 10;  ///< seconds until it counts as failed
    float cloudSaveResultDuration = 3;    ///< seconds that the result shows

    // --- windows. Locking takes the controls from the player and pauses the game until the window closes.
    void ShowPopUpWindow(PopUpWindowTypeEnum type, const std::vector<PopUpWindowContent>& contents,
                         std::function<void()> OnOkBtnClicked, bool lockInputAndPauseGame, bool allPagesNeedToBeSeen);
    void NavigatePopUpContentPage(bool isNext);
    void ClosePopUpWindow();
    void ShowPopUpWindow2Btns(const PopUpWindow2BtnsData& data);
    void ClosePopUpWindow2Btns();

    void FadeTransition(const FadeTransitionData& data);

    // --- the loader hides everything
    /// Below 0 seconds it stays until DoneLoaderScreen.
    void StartLoaderScreen(float duration, const std::string& msgOnFullDuration = "",
                           std::function<void()> onFullDuration = {}, bool ignoreTimeScale = false);
    void DoneLoaderScreen();
    bool IsLoaderShown() const { return isLoaderShown_; }

    void ShowAutoSaveIcon(float duration);  ///< seconds; below 0: it stays
    void StartCloudSaveFeedback();
    void CloudSaveComplete();

  private:
    void ShowPage(int index);
    void Lock(bool lock);
    void Unlock();
    void SetCloudSaveState(int state);  ///< 0 in progress, 1 success, -1 failed
    void SetCloudSaveResultTimer();
    void Fade(const TweenAnimationData& preset, float delay, float duration, Easing easing, bool isIn,
              std::function<void()> start, std::function<void()> done);

    bool popUpLockInputPauseGame = false;
    bool prevInUIPanel = false, prevInClaimRewardPanel = false;
    int currPopUpPageIdx = 0, popUpPageLength = 0;
    std::vector<int> pagesSeen;
    bool isLoaderShown_ = false;
    int cloudSaveState_ = 1;
    int _tweenLoaderScreen = -1, _tweenAutosaveIcon = -1, _tweenCloudSaveProgress = -1, _tweenCloudSaveResult = -1;
};
