/*
 * Runs one notice through a state machine: slide in, stay, slide out, then either wait hidden or
 * become free. DisplayNotif fills the widgets and starts the slide in, and OnUpdate drives the
 * machine, whose steps change state when their timers run out. _isHiding decides whether a slide
 * out ends in Hide or in Idle. The slot's move within the stack has its own timer, so it can run
 * during any of these states.
 */
#include "ui/notices/LeftNotifierEntry.h"

#include "core/animation/EasingAnimationEquations.h"
#include "core/language/LanguageLibraryManager.h"
#include "core/language/UITextLanguage.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/Rect.h"

DESCRIBE(LeftNotifierEntry) {
    FIELDS(canvasGroup, parentTransform, popupTransform, obtainText, popupIcon, defaultIcon, normalBackground, warningBackground,
           _startingPos, _endingPos);
}

static constexpr float kSlide = 0.75f, kFade = 0.3f, kAdjust = 0.4f;  // seconds

LeftNotifierEntry::LeftNotifierEntry() {
    _fsm.Initialize({
        {EntryState::Idle, {[this] { ResetEntry(); }}},
        {EntryState::Displaying, {{}, [this] { Expire(); }}},
        {EntryState::Hide, {}},
        {EntryState::TransitionIN, {[this] { _timer = 0, Place(0, 0); }, [this] { Slide(true); }}},
        {EntryState::TransitionOUT, {[this] { _timer = 0, Place(1, 1); }, [this] { Slide(false); }}},
    });
}

void LeftNotifierEntry::DisplayNotif(const LeftNotifyData& data) {
    bool isWarning = data.type == PopUpType::PermanentWarning;
    if (normalBackground) normalBackground->SetActive(!isWarning);
    if (warningBackground) warningBackground->SetActive(isWarning);
    if (popupIcon) popupIcon->SetSprite(data.icon ? data.icon : defaultIcon);
    if (obtainText && data.useStringID) {
        std::string item = data.subTextID.empty() ? data.subTextString : LanguageLibraryManager::GetText(data.subTextID);
        obtainText->SetStringIDText(data.textID, SubstituteText{"{{item}}", item});
    } else if (obtainText) {
        obtainText->SetText(data.textID);
    }
    _lifetimeCounter = data.lifetime;
    // A new notice belongs at the top of the stack, height 0. Otherwise the slot would start from
    // where its last notice left it.
    if (parentTransform) parentTransform->SetAnchoredPosition({0, 0});
    object()->SetActive(true);
    _isActive = true;
    _isHiding = _isAdjusting = false;
    _fsm.ChangeState(EntryState::TransitionIN);
}

void LeftNotifierEntry::DeactivateNotif() {
    if (isLeaving()) return;
    _isHiding = false;  // one that is just sliding away to hide goes for good
    if (_fsm.currentstate == EntryState::Hide) return _fsm.ChangeState(EntryState::Idle);
    // A slide out that is already running is not started over, which would make the banner jump
    // back to its shown place. With _isHiding cleared, it ends in Idle.
    if (_fsm.currentstate != EntryState::TransitionOUT) _fsm.ChangeState(EntryState::TransitionOUT);
}

// Runs only in Displaying, so neither the slides nor time spent hidden use up the lifetime. A
// notice with lifetime 3 is on its way or on screen for about 0.75 + 3 + 0.75 seconds.
void LeftNotifierEntry::Expire() {
    if (_lifetimeCounter <= 0) return;
    _lifetimeCounter -= Time::RealDelta();
    if (_lifetimeCounter <= 0) DeactivateNotif();
}

void LeftNotifierEntry::HideNotif(bool hide) {
    // A repeated call with the same value must not restart the slide.
    if (!_isActive || hide == _isHiding) return;
    _isHiding = hide;
    _fsm.ChangeState(hide ? EntryState::TransitionOUT : EntryState::TransitionIN);
}

void LeftNotifierEntry::AdjustEntry(float height) {
    if (!parentTransform) return;
    // Starts from the current height, so a new target in the middle of a move continues from there
    // without a jump.
    _adjustFrom = parentTransform->AnchoredPosition().y;
    _adjustTo = height;
    _adjustTimer = 0;
    _isAdjusting = true;
}

void LeftNotifierEntry::OnUpdate() {
    _fsm.Update();
    if (!_isAdjusting) return;
    // Capped so that the last step lands exactly on the target and ends the move. From 0 to -90,
    // halfway through the time (0.2 s), the slot is already at -78.75.
    _adjustTimer = std::min(_adjustTimer + Time::RealDelta(), kAdjust);
    float y = float(EasingAnimationEquations::CubicEaseOut(_adjustTimer, _adjustFrom, _adjustTo - _adjustFrom, kAdjust));
    parentTransform->SetAnchoredPosition({parentTransform->AnchoredPosition().x, y});
    _isAdjusting = _adjustTimer < kAdjust;
}

// A share of 0 is _startingPos and 1 is _endingPos: from x -600 to 30, a share of 0.5 gives -285.
void LeftNotifierEntry::Place(float share, float alpha) {
    if (popupTransform) popupTransform->SetAnchoredPosition(_startingPos + (_endingPos - _startingPos) * share);
    if (canvasGroup) canvasGroup->alpha = alpha;
}

void LeftNotifierEntry::Slide(bool in) {
    using Ease = EasingAnimationEquations;
    _timer += Time::RealDelta();
    float slid = float(Ease::CubicEaseOut(std::min(_timer, kSlide), 0, 1, kSlide));
    // The fade is over after 0.3 s while the slide goes on to 0.75 s, so a leaving banner is
    // invisible for the rest of its way.
    float fade = std::min(_timer, kFade);
    if (in) {
        Place(slid, float(Ease::CubicEaseIn(fade, 0, 1, kFade)));
    } else {
        Place(1 - slid, float(Ease::CubicEaseOut(fade, 1, -1, kFade)));
    }
    if (_timer < kSlide) return;
    _fsm.ChangeState(in ? EntryState::Displaying : _isHiding ? EntryState::Hide : EntryState::Idle);
}

void LeftNotifierEntry::ResetEntry() {
    _isActive = _isHiding = _isAdjusting = false;
    Place(0, 0);
    object()->SetActive(false);
}
