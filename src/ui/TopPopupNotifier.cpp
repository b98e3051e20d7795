/*
 * Shows queued notices one at a time on a banner that slides in, waits and slides out. AddNotify
 * fills the queue, SetNotify writes the front entry into the labels, and the state machine, driven
 * by OnUpdate, goes from Idle through TransitionIN, Displaying and TransitionOUT back to Idle. The
 * front entry stays queued while it shows; DoneNotifying then removes it and starts the next.
 */
#include "ui/TopPopupNotifier.h"

#include <algorithm>

#include "core/animation/EasingAnimationEquations.h"
#include "core/language/UITextLanguage.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/Rect.h"
#include "ui/PopupTextManager.h"

DESCRIBE(TopPopupNotifier) {
    FIELDS(objTransform, canvasGroup, Icon, nosubtexttext, text, subtext, defaultIcon, warningIcon, _startingPos,
           _endingPos);
    OPERATIONS(HoldNotif, ReleaseNotif, SkipNotif, ClearAllPopup);
}

static constexpr float kSlide = 0.5f, kFade = 0.2f;  // seconds

TopPopupNotifier::TopPopupNotifier() {
    _fsm.Initialize({
        {NotifyState::Idle, {}},
        {NotifyState::Displaying,
         {nullptr,
          [this] {
              _displayDuration -= Time::RealDelta();
              if (_displayDuration <= 0) _fsm.ChangeState(NotifyState::TransitionOUT);
          }}},
        {NotifyState::TransitionIN, {[this] { _timer = 0, Place(0, 0); }, [this] { Slide(true); }}},
        {NotifyState::TransitionOUT, {[this] { _timer = 0, Place(1, 1); }, [this] { Slide(false); }}},
    });
}

// --- the queue

void TopPopupNotifier::AddNotify(const std::string& textID, const std::string& SubtextID, bool useStringID,
                                 Asset<Sprite> icon, float duration, std::vector<SubstituteText> substituteText,
                                 bool isWarning) {
    // While StopNotify is set, notices are dropped, not kept for later.
    if (PopupTextManager::Instance()->StopNotify) return;
    auto isSame = [&](const NotifyData& queued) { return queued.textID == textID; };
    // The notice on screen counts as well, so a repeat is refused until its banner has gone.
    if (std::any_of(_queue.begin(), _queue.end(), isSame)) return;
    _queue.push_back({textID, SubtextID, useStringID, std::move(icon), duration, std::move(substituteText), isWarning});
    if (_fsm.currentstate == NotifyState::Idle) DisplayNotif();
}

void TopPopupNotifier::DisplayNotif() {
    if (!_holdDisplay && !_queue.empty()) SetNotify(_queue.front());
}

void TopPopupNotifier::PutOff() {
    HoldNotif();
    if (_fsm.currentstate == NotifyState::Idle || _fsm.currentstate == NotifyState::TransitionOUT) return;
    // With the flag cleared, DoneNotifying leaves the entry at the front, and ReleaseNotif brings
    // it back for its full duration. A banner already sliding out doesn't get this far and is
    // removed as usual.
    _isFirstShown = false;
    _displayDuration = 0;
    _fsm.ChangeState(NotifyState::TransitionOUT);
}

void TopPopupNotifier::ReleaseNotif() {
    _holdDisplay = false;
    // If a banner is still sliding out, DoneNotifying shows the next one by itself.
    if (_fsm.currentstate == NotifyState::Idle) DisplayNotif();
}

void TopPopupNotifier::Withdraw(const std::string& textID) {
    auto withdrawn = std::ranges::find(_queue, textID, &NotifyData::textID);
    if (withdrawn == _queue.end()) return;
    // The shown entry must be left for DoneNotifying to remove. With A on screen and B behind it,
    // erasing A here would make that later pop drop B unseen.
    if (_isFirstShown && withdrawn == _queue.begin()) return SkipNotif();
    _queue.erase(withdrawn);
}

void TopPopupNotifier::SkipNotif() {
    if (_fsm.currentstate == NotifyState::Idle || _fsm.currentstate == NotifyState::TransitionOUT) return;
    _displayDuration = 0;  // the next one has its own time
    _fsm.ChangeState(NotifyState::TransitionOUT);
}

/// What comes while the last banner still slides out waits for it, and stays in the queue.
void TopPopupNotifier::DoneNotifying() {
    // The flag is false after PutOff, whose notice has to stay, and after ClearAllPopup, when the
    // front is a newer notice or the queue is empty.
    if (std::exchange(_isFirstShown, false)) _queue.pop_front();
    ResetComponent();
    DisplayNotif();
}

void TopPopupNotifier::ClearAllPopup() {
    _queue.clear();
    _isFirstShown = false;
    _displayDuration = 0;
    // A banner still sliding in finishes that first, then leaves on its first update in Displaying
    // because its time is 0.
    if (_fsm.currentstate == NotifyState::Displaying) _fsm.ChangeState(NotifyState::TransitionOUT);
}

// --- the banner

void TopPopupNotifier::SetNotify(const NotifyData& data) {
    _isFirstShown = true;
    if (Icon) Icon->SetSprite(data.icon ? data.icon : data.isWarning ? warningIcon : defaultIcon);
    auto write = [&](const Ref<UITextLanguage>& label, const std::string& words) {
        if (!label) return;
        if (data.useTextID) {
            label->SetStringIDText(words, data.substituteText);
        } else {
            label->SetText(words);
        }
    };
    bool hasSubtext = !data.SubtextID.empty();
    SetTextTemplate(hasSubtext);
    write(hasSubtext ? text : nosubtexttext, data.textID);
    if (hasSubtext) write(subtext, data.SubtextID);
    // Added, not assigned: if the last notice overran by 0.02 seconds, one of 3 seconds gets 2.98.
    _displayDuration += data.duration;
    _fsm.ChangeState(NotifyState::TransitionIN);
}

void TopPopupNotifier::SetTextTemplate(bool subText) {
    if (nosubtexttext) nosubtexttext->object()->SetActive(!subText);
    if (text) text->object()->SetActive(subText);
    if (subtext) subtext->object()->SetActive(subText);
}

void TopPopupNotifier::Place(float height, float alpha) {
    // Linear between the two positions: with the default ones, height 0.5 puts y at 150 - 190 *
    // 0.5 = 55.
    if (objTransform) objTransform->SetAnchoredPosition(_startingPos + (_endingPos - _startingPos) * height);
    if (canvasGroup) canvasGroup->alpha = alpha;
}

void TopPopupNotifier::Slide(bool in) {
    _timer += Time::RealDelta();
    auto share = [&](float duration) {
        // The cap on the time lets the shorter fade rest at its end while the slide goes on. After
        // 0.25 seconds on the way in, height is 0.875 and alpha already 1; on the way out they are
        // 0.125 and 0.
        float gone = float(EasingAnimationEquations::CubicEaseOut(std::min(_timer, duration), 0, 1, duration));
        return in ? gone : 1 - gone;
    };
    Place(share(kSlide), share(kFade));
    if (_timer < kSlide) return;
    if (in) return _fsm.ChangeState(NotifyState::Displaying);
    // Idle has to come first: DoneNotifying may start the next notice, and setting Idle afterwards
    // would undo its TransitionIN.
    _fsm.ChangeState(NotifyState::Idle);
    DoneNotifying();
}
