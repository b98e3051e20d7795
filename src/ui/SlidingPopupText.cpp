/*
 * Slides a label from hiddenPosition to shownPosition, holds it there and slides it back, with
 * each stage started by the tween or timer callback of the one before. All of them run in real
 * time.
 */
#include "ui/SlidingPopupText.h"

#include "core/sound/AudioManager.h"
#include "engine/ui/Rect.h"

DESCRIBE(SlidingPopupText) {
    FIELDS(hiddenPosition, shownPosition, slideDuration);
}

void SlidingPopupText::AnimateIn() {
    isAnimating = true;
    const std::string& sound = CurrData().sfxPopup.empty() ? defaultSFXPopup : CurrData().sfxPopup;
    if (!sound.empty()) AudioManager::Instance()->PlaySFX(sound);
    object()->SetActive(true);
    // A slide or hold left over from an earlier run would otherwise pull the label away from its
    // new start.
    Tween::CancelAll(Ref<Object>(object()));
    Rect::Of(*object()).SetAnchoredPosition(hiddenPosition);
    Tween::MoveAnchored(object(), shownPosition, slideDuration).Ease(Easing::OutBack).RealTime().Then([this] { AnimateHold(); });
}

void SlidingPopupText::AnimateHold() {
    Tween::Cancel(holdTimer);
    holdTimer = Tween::Later(Ref<Object>(object()), DurationHold(), [this] { HoldOver(); }).RealTime().Id();
}

void SlidingPopupText::HoldOver() {
    // On false the text stays where it is and isAnimating stays true.
    if (!InvokeOnAnimationHoldComplete()) return;
    Tween::MoveAnchored(object(), hiddenPosition, slideDuration).Ease(Easing::InQuad).RealTime().Then([this] {
        isAnimating = false;
        object()->SetActive(false);
        onAnimateComplete(this);
    });
}
