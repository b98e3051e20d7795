/*
 * Shows an icon with an amount that rises while it fades in and out again. DisplayNotif sets the
 * contents and starts the fade in; OnUpdate then advances both the fading, through the state
 * machine, and the movement, until the lifetime is used up and ResetEntry hides the object. Both
 * are timed from that one lifetime.
 */
#include "ui/notices/ObtainNotifyEntry.h"

#include <fmt/core.h>

#include "core/animation/EasingAnimationEquations.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/Rect.h"
#include "engine/ui/Text.h"

DESCRIBE(ObtainNotifyEntry) {
    FIELDS(itemIcon, canvasGroup, objectTransform, amountText, _startingPos, _endingPos);
}

ObtainNotifyEntry::ObtainNotifyEntry() {
    _fsm.Initialize({
        {EntryState::Idle, {}},
        {EntryState::FadeIN, {[this] { _timer = 0, SetAlpha(0); }, [this] { Fade(0, 1, EntryState::FadeOut); }}},
        {EntryState::FadeOut, {[this] { _timer = 0, SetAlpha(1); }, [this] { Fade(1, 0, EntryState::Idle); }}},
    });
}

void ObtainNotifyEntry::DisplayNotif(float lifetime, const Asset<Sprite>& icon, float amount) {
    object()->SetActive(true);
    _isDisplaying = true;
    _lifetimeDuration = lifetime;
    _transitionDuration = 0;
    if (itemIcon) itemIcon->SetSprite(icon);
    if (amountText) {
        amountText->object()->SetActive(amount != -1);
        amountText->SetText(fmt::format("{}", amount));
    }
    if (objectTransform) objectTransform->SetAnchoredPosition(_startingPos);
    _fsm.ChangeState(EntryState::FadeIN);
}

void ObtainNotifyEntry::OnUpdate() {
    if (!_isDisplaying) return;
    _fsm.Update();
    _transitionDuration += Time::RealDelta();
    // The lifetime ends the display whatever state the machine is in; the next DisplayNotif enters
    // FadeIN again.
    if (_transitionDuration >= _lifetimeDuration) return ResetEntry();
    float share = float(EasingAnimationEquations::CubicEaseOut(_transitionDuration, 0, 1, _lifetimeDuration));
    if (objectTransform) objectTransform->SetAnchoredPosition(_startingPos + (_endingPos - _startingPos) * share);
}

void ObtainNotifyEntry::Fade(float from, float to, EntryState next) {
    _timer += Time::RealDelta();
    float duration = _lifetimeDuration / 4;
    SetAlpha(float(EasingAnimationEquations::CubicEaseOut(std::min(_timer, duration), from, to - from, duration)));
    // Each state lasts twice as long as its fade. With a lifetime of 2, alpha rises for 0.5 s,
    // holds until 1 s, falls until 1.5 s and stays 0 to the end.
    if (_timer >= duration * 2) _fsm.ChangeState(next);
}

void ObtainNotifyEntry::SetAlpha(float alpha) {
    if (canvasGroup) canvasGroup->alpha = alpha;
}

void ObtainNotifyEntry::ResetEntry() {
    _isDisplaying = false;
    SetAlpha(0);
    object()->SetActive(false);
}
