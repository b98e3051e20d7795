/*
 * Runs the overlays of the interface: black fades, loader, tap blocker, icons, cloud save feedback
 * and passing texts. Fades all go through Fade, which raises fadesBegun_; later steps compare that
 * count with the one they noted to learn whether a newer fade has taken over. Loader, blocker,
 * icon and cloud feedback keep the ids of their timers, so that a new showing can cancel the old
 * timer. Passing texts wait in a queue, and the end of one starts the next.
 */
#include "ui/UIUtilityManager.h"

#include "core/animation/AnimationOpenClose.h"
#include "core/language/PopUpWindowPageScript.h"
#include "core/language/UITextLanguage.h"
#include "engine/CurveCodec.h"
#include "engine/Log.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Text.h"
#include "engine/ui/TextField.h"
#include "ui/OpenClosePopUp.h"

DESCRIBE(UIUtilityManager) {
    FIELDS(_fadeTransitionCG, _fadeInTransition, _fadeOutTransition, _popUpText, _popUpTextAnimation, _invisibleBlockerGO,
           _loaderScreenGO, autosaveIcon, popUpWindow, popUpWindowTitle, popUpWindowPages, popUpWindowPageNavBtns,
           popUpWindowOkButton, popUpNoticeTitleColor, popUpAlertTitleColor, popUpSuccessTitleColor);
    FIELDS(popUpWindow2Btns, popUpWindow2BtnsTitle, popUpWindow2BtnsContent, popUpWindow2BtnsYesButton,
           popUpWindow2BtnsNoButton, popUpWindow2BtnsYesBtnText, popUpWindow2BtnsNoBtnText, popUpTextBox,
           popUpTextBoxTitle, popUpTextBoxContent, popUpTextBoxInput, popUpTextBoxOkButton, popUpTextBoxCancelButton,
           popUpTextBoxOkBtnText, popUpTextBoxCancelBtnText);
    FIELDS(cloudSaveFeedbackPanel, cloudSaveInProgress, cloudSaveSuccess, cloudSaveFailed, cloudSaveTimeoutDuration,
           cloudSaveResultDuration);
    OPERATIONS(NavigatePopUpContentPage, ClosePopUpWindow, ClosePopUpWindow2Btns, ClosePopUpWindowTextBox,
               DoneLoaderScreen, InvisibleBlocker, DisableInvisibleBlocker);
}

static void Show(const Ref<Object>& object, bool shown) {
    if (object) object->SetActive(shown);
}

// --- fades

/// All that a fade has yet to do hangs on the black sheet, so that the next one can end it at one stroke.
void UIUtilityManager::Fade(float alpha, float delay, float duration, Easing easing, std::function<void()> start,
                            std::function<void()> done) {
    ++fadesBegun_;
    // Without a black sheet the timers hang on the manager's own object, so start and done still
    // get their calls.
    Ref<Object> sheet = _fadeTransitionCG ? Ref<Object>(_fadeTransitionCG->object()) : Ref<Object>(object());
    Tween::CancelAll(sheet);
    sheet->SetActive(true);
    Tween::Later(sheet, delay, [=, this] {
        int fade = fadesBegun_;
        if (start) start();
        // start may itself have begun a fade. This one then gives up, or two tweens would pull at
        // the same alpha.
        if (fade != fadesBegun_) return;
        auto show = [this](float value) {
            if (_fadeTransitionCG) _fadeTransitionCG->alpha = value;
        };
        // Begins at the alpha the sheet has now: a fade that breaks off another at 0.4 goes on
        // from 0.4 without a jump.
        float present = _fadeTransitionCG ? _fadeTransitionCG->alpha : alpha;
        Tween::Value(sheet, present, alpha, duration, show).Ease(easing).RealTime().Then([done] {
            if (done) done();
        });
    }).RealTime();
}

void UIUtilityManager::FadeInTransition(std::function<void()> onFadeInStart, std::function<void()> onFadeInDone,
                                        float fadeInStartDelay, float fadeInDur, Easing fadeInType) {
    // Only -1 picks the preset; a delay or duration of 0 is taken as given.
    Fade(1, fadeInStartDelay == -1 ? _fadeInTransition.StartDelay : fadeInStartDelay,
         fadeInDur == -1 ? _fadeInTransition.Duration : fadeInDur, fadeInType, std::move(onFadeInStart),
         [this, onFadeInDone = std::move(onFadeInDone)] {
             // The count is noted before onFadeInDone runs, since that call may already begin the
             // way back.
             WatchBlack(fadesBegun_);
             if (onFadeInDone) onFadeInDone();
         });
}

/// Whoever turns the picture black has to bring it back.
void UIUtilityManager::WatchBlack(int fade) {
    static constexpr float kLong = 10;  // real seconds
    Tween::Later(Ref<Object>(object()), kLong, [this, fade] {
        // A later fade raises the count and so silences this check: noted as 3 and found as 4, it
        // logs nothing.
        if (fade == fadesBegun_) log::Error("the picture has been black for {} seconds, and nothing brings it back", kLong);
    }).RealTime();
}

void UIUtilityManager::FadeOutTransition(std::function<void()> onFadeOutStart, std::function<void()> onFadeOutDone,
                                         float fadeOutStartDelay, float fadeOutDur, Easing fadeOutType) {
    auto done = [this, onFadeOutDone = std::move(onFadeOutDone)] {
        // Noted before the callback: if that begins a new fade, the sheet has to stay active for
        // it.
        int fade = fadesBegun_;
        if (onFadeOutDone) onFadeOutDone();
        if (fade == fadesBegun_ && _fadeTransitionCG) _fadeTransitionCG->object()->SetActive(false);
    };
    Fade(0, fadeOutStartDelay == -1 ? _fadeOutTransition.StartDelay : fadeOutStartDelay,
         fadeOutDur == -1 ? _fadeOutTransition.Duration : fadeOutDur, fadeOutType, std::move(onFadeOutStart), done);
}

// Chains a fade in, the work in the dark and a fade out. The callbacks share ownership of the two
// holds, so a hold that isn't released by hand ends with the last callback that carries it.
void UIUtilityManager::FadeTransition(const FadeTransitionData& data) {
    // It goes with the calls that the fade has yet to make, also when another fade ends them.
    auto hold = std::make_shared<PlayerHold>(this, data.holds);
    // What one could still begin on the way into the dark would go on behind the new picture.
    auto untilDark = std::make_shared<PlayerHold>(this, kAct);
    auto done = [hold, call = data.onFadeOutDone] {
        // Released first, so the caller's code runs with this hold already gone.
        hold->Release();
        if (call) call();
    };
    auto back = [this, data, done] {
        FadeOutTransition(data.onFadeOutStart, done, data.fadeOutStartDelay, data.fadeOutDur, data.fadeOutType);
    };
    // Kept in the member and not in the tween, so the work outlives a cancelled fade. If a second
    // FadeTransition begins before the first is black, both calls run in the second one's dark, in
    // the order they were asked for.
    inTheDark_.push_back(data.onFadeInDone);
    auto black = [this, data, back, untilDark] {
        untilDark->Release();
        int fade = fadesBegun_;
        // Begun before the calls, the way back gives way to a fade that one of them starts. In the
        // other order the count check below does the same job.
        if (data.prioritizeInvoke) back();
        // The list is emptied before the calls run, so one that asks for another FadeTransition
        // adds to a fresh list and doesn't disturb this loop.
        for (const std::function<void()>& call : std::exchange(inTheDark_, {})) {
            if (call) call();
        }
        // Whoever began another fade meanwhile wants the screen black for longer.
        if (!data.prioritizeInvoke && fade == fadesBegun_) back();
    };
    FadeInTransition(data.onFadeInStart, black, data.fadeInStartDelay, data.fadeInDur, data.fadeInType);
}

// --- loader, blocker, icons

void UIUtilityManager::StartLoaderScreen(float duration, const std::string& msgOnFullDuration,
                                         std::function<void()> onFullDuration, bool ignoreTimeScale) {
    // Ends a loader that is still up. Its timer goes with it, so its message and onFullDuration
    // don't come.
    DoneLoaderScreen();
    isLoaderShown_ = true;
    Show(_loaderScreenGO, true);
    if (duration < 0) return;
    _tweenLoaderScreen = Tween::Later(Ref<Object>(object()), duration, [this, msgOnFullDuration, onFullDuration] {
                             // Closed before the callback, which may start a new loader and would
                             // otherwise see it taken down again.
                             DoneLoaderScreen();
                             PopUpText(msgOnFullDuration);
                             if (onFullDuration) onFullDuration();
                         }).RealTime(ignoreTimeScale).Id();
}

void UIUtilityManager::StartLoaderScreenLanguage(float duration, const std::vector<std::string>& msgOnFullDuration,
                                                 std::function<void()> onFullDuration) {
    if (!msgOnFullDuration.empty()) StartLoaderScreen(duration, msgOnFullDuration.front(), std::move(onFullDuration));
}

void UIUtilityManager::DoneLoaderScreen() {
    Tween::Cancel(std::exchange(_tweenLoaderScreen, -1));
    isLoaderShown_ = false;
    Show(_loaderScreenGO, false);
}

// The timer is the caller's own member, so each part has at most one hide pending. A second call
// starts the time afresh: shown for 3 seconds and again after 2, the part hides at 5.
void UIUtilityManager::ShowFor(const Ref<Object>& part, float seconds, int& timer) {
    Tween::Cancel(std::exchange(timer, -1));
    Show(part, true);
    if (seconds < 0) return;
    timer = Tween::Later(Ref<Object>(object()), seconds, [part] { Show(part, false); }).RealTime().Id();
}

void UIUtilityManager::InvisibleBlocker(float duration) {
    // ShowFor keeps a part up only for values below 0, so 0 is turned into -1 here.
    ShowFor(_invisibleBlockerGO, duration > 0 ? duration : -1, _tweenInvisBlock);
}

void UIUtilityManager::DisableInvisibleBlocker() {
    Tween::Cancel(std::exchange(_tweenInvisBlock, -1));
    Show(_invisibleBlockerGO, false);
}

void UIUtilityManager::ShowAutoSaveIcon(float duration) {
    ShowFor(autosaveIcon, duration, _tweenAutosaveIcon);
}

// --- the state of the save in the cloud

void UIUtilityManager::SetCloudSaveState(int state) {
    cloudSaveState_ = state;
    Show(cloudSaveInProgress, state == 0);
    Show(cloudSaveSuccess, state == 1);
    Show(cloudSaveFailed, state == -1);
}

void UIUtilityManager::StartCloudSaveFeedback() {
    // Both timers of an earlier save have to go, or its timeout could mark the new one as failed
    // and its result timer could close the panel early.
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
    // A success that arrives after the timeout is ignored, as the state is -1 by then and the
    // failure stays on show. Without a save in progress the call does nothing either.
    if (cloudSaveState_ != 0) return;
    // Left running, the timeout would later turn the success into a failure.
    Tween::Cancel(_tweenCloudSaveProgress);
    SetCloudSaveState(1);
    SetCloudSaveResultTimer();
}

void UIUtilityManager::SetCloudSaveResultTimer() {
    Tween::Cancel(_tweenCloudSaveResult);
    _tweenCloudSaveResult = Tween::Later(Ref<Object>(object()), cloudSaveResultDuration, [this] {
                                // Only the panel closes; the state keeps the result until the next
                                // StartCloudSaveFeedback.
                                if (cloudSaveFeedbackPanel) cloudSaveFeedbackPanel->ButtonAnimationClose();
                            }).RealTime().Id();
}

// --- passing texts

void UIUtilityManager::PopUpText(const std::string& message, float duration, std::optional<Color> color) {
    if (message.empty() || !_popUpText) return;
    passingTexts.push_back({message, duration, color});
    // The shown text stays at the front until its fade ends, so a size of 1 means that nothing
    // else is showing. Otherwise the end of the running fade gets to this one.
    if (passingTexts.size() == 1) ShowPopUpText();
}

void UIUtilityManager::ShowPopUpText() {
    constexpr float kUsualDuration = 2;  // seconds
    const PassingText& shown = passingTexts.front();
    Ref<Object> label(_popUpText->object());
    _popUpText->text = shown.message;
    // Without a colour the default is set, which also clears that of the text before.
    _popUpText->color = shown.color.value_or(Color());
    auto show = [label](float share) { label->Get<HasGroupAlpha>()->SetAlpha(share); };
    // The value runs from 0 to 1 just once, so both coming and going have to lie in the curve. A
    // duration of 0 or below gives the usual two seconds.
    Tween fade = Tween::Value(label, 0, 1, shown.duration > 0 ? shown.duration : kUsualDuration, show);
    if (!_popUpTextAnimation.keys.empty()) fade.Ease(_popUpTextAnimation);
    fade.RealTime().Then([this] {
        passingTexts.pop_front();
        if (!passingTexts.empty()) return ShowPopUpText();
        // The curve may end above 0, and the cleared text then leaves nothing to see.
        _popUpText->text.clear();
    });
}
