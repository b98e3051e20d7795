// What any part of the game may show over everything: messages, questions, a fade to black, a loader.
//
//     UIUtilityManager::Instance()->ShowPopUpWindow2Btns({.titleStringID = "general-alert", ...});
//     UIUtilityManager::Instance()->FadeTransition({.onFadeInDone = [...] { /* nothing can be seen now */ }});
//
//     UIUtilityManager.cpp  fades, loader, blocker, icons, passing texts
//     PopUpWindows.cpp      the three windows, and what they take from the player meanwhile
#pragma once

#include <deque>

#include "core/Singleton.h"
#include "core/animation/TweenAnimationData.h"
#include "engine/render/Palette.h"
#include "player/PlayerHold.h"
#include "ui/PopUpWindowContent.h"

namespace engine {
class Button;
class CanvasGroup;
class Text;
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
    unsigned holds = 0;  ///< what the player can't do from now until they see again (PlayerHold.h)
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
    bool endsSomething = false;  ///< or loses it: keys and gamepads begin at No
};

/// A question that is answered by typing.
struct PopUpWindowTextBoxData {
    std::string titleStringID;
    Color titleColor;
    std::string contentStringID;
    std::vector<SubstituteText> contentSubText;
    std::string inputFillText;
    std::function<void(std::string)> OnOkBtnClicked;  ///< with what was typed
    std::function<void()> OnCancelBtnClicked;
    std::string okBtnStringID = "general_ok", cancelBtnStringID = "general-cancel";
    bool lockInputAndPauseGame = false;
};

class UIUtilityManager : public Singleton<UIUtilityManager> {
    COMPONENT(UIUtilityManager, Singleton);

  public:
    // --- the parts; those that are unset are passed over
    Ref<CanvasGroup> _fadeTransitionCG;  ///< black over everything
    TweenAnimationData _fadeInTransition, _fadeOutTransition;  ///< their usual delay and duration
    Ref<Text> _popUpText;  ///< in the middle of the screen
    Curve _popUpTextAnimation;  ///< its alpha over its time
    Ref<Object> _invisibleBlockerGO, _loaderScreenGO;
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
    Ref<OpenClosePopUp> popUpTextBox;
    Ref<UITextLanguage> popUpTextBoxTitle, popUpTextBoxContent;
    Ref<TextField> popUpTextBoxInput;
    Ref<Button> popUpTextBoxOkButton, popUpTextBoxCancelButton;
    Ref<UITextLanguage> popUpTextBoxOkBtnText, popUpTextBoxCancelBtnText;
    Ref<AnimationOpenClose> cloudSaveFeedbackPanel;
    Ref<Object> cloudSaveInProgress, cloudSaveSuccess, cloudSaveFailed;
    float cloudSaveTimeoutDuration = 10;  ///< seconds until it counts as failed
    float cloudSaveResultDuration = 3;    ///< seconds that the result shows

    // --- windows. Locking takes the controls from the player and pauses the game until the window closes. Their
    // buttons close them first and then run the callback, which may open the next one.
    void ShowPopUpWindow(PopUpWindowTypeEnum type, const std::vector<PopUpWindowContent>& contents,
                         std::function<void()> OnOkBtnClicked, bool lockInputAndPauseGame, bool allPagesNeedToBeSeen);
    void NavigatePopUpContentPage(bool isNext);
    void ClosePopUpWindow();
    void ShowPopUpWindow2Btns(const PopUpWindow2BtnsData& data);
    void ClosePopUpWindow2Btns();
    void ShowPopUpWindowTextBox(const PopUpWindowTextBoxData& data);
    void ClosePopUpWindowTextBox();

    // --- fades: one black sheet over everything. A new fade ends the one before, with what it held. What was still
    // to be done in its dark is done in the new one's.
    void FadeTransition(const FadeTransitionData& data);
    /// To black, and it stays. -1: as the preset has it.
    void FadeInTransition(std::function<void()> onFadeInStart = {}, std::function<void()> onFadeInDone = {},
                          float fadeInStartDelay = -1, float fadeInDur = -1, Easing fadeInType = Easing::InSine);
    void FadeOutTransition(std::function<void()> onFadeOutStart = {}, std::function<void()> onFadeOutDone = {},
                           float fadeOutStartDelay = -1, float fadeOutDur = -1, Easing fadeOutType = Easing::OutSine);

    // --- the loader hides everything
    /// Below 0 seconds it stays until DoneLoaderScreen.
    void StartLoaderScreen(float duration, const std::string& msgOnFullDuration = "",
                           std::function<void()> onFullDuration = {}, bool ignoreTimeScale = false);
    void DoneLoaderScreen();
    void StartLoaderScreenLanguage(float duration, const std::vector<std::string>& msgOnFullDuration,
                                   std::function<void()> onFullDuration = {});
    bool IsLoaderShown() const { return isLoaderShown_; }

    /// Nothing can be tapped for so long; 0: until it is disabled. It runs on while the game is paused.
    void InvisibleBlocker(float duration);
    void DisableInvisibleBlocker();

    /// A text that comes and goes in the middle of the screen, one after another. 0 seconds: the usual time.
    void PopUpText(const std::string& message, float duration = -1, std::optional<Color> color = {});
    void PopUpTextLanguage(const std::string& message, float duration = -1, std::optional<Color> color = {}) {
        PopUpText(message, duration, color);
    }

    void ShowAutoSaveIcon(float duration);  ///< seconds; below 0: it stays
    void StartCloudSaveFeedback();
    void CloudSaveComplete();

  private:
    struct PassingText {
        std::string message;
        float duration;
        std::optional<Color> color;
    };
    void ShowPage(int index);
    void CheckOKBtn();
    /// What a window takes from the player when it locks the game.
    PlayerHold Lock(bool lock);
    void SetCloudSaveState(int state);  ///< 0 in progress, 1 success, -1 failed
    void SetCloudSaveResultTimer();
    void Fade(float alpha, float delay, float duration, Easing easing, std::function<void()> start,
              std::function<void()> done);
    void ShowPopUpText();
    /// Shows it, and after so many real seconds hides it again; below 0 it stays.
    void ShowFor(const Ref<Object>& part, float seconds, int& timer);

    PlayerHold heldByPages, heldByQuestion, heldByTextBox;
    int currPopUpPageIdx = 0, popUpPageLength = 0;
    std::vector<int> pagesSeen;

    void WatchBlack(int fade);
    int fadesBegun_ = 0;
    std::vector<std::function<void()>> inTheDark_;
    std::deque<PassingText> passingTexts;  ///< the first one shows
    bool isLoaderShown_ = false;
    int cloudSaveState_ = 1;
    int _tweenInvisBlock = -1, _tweenLoaderScreen = -1, _tweenAutosaveIcon = -1, _tweenCloudSaveProgress = -1,
        _tweenCloudSaveResult = -1;
};
