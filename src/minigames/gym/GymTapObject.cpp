/*
 * Turns taps into barbell speed and passes those it accepts on through OnClicked; rest brings the
 * speed down again through SlowDown.
 */
#include "minigames/gym/GymTapObject.h"

#include "core/sound/AudioManager.h"
#include "engine/Time.h"
#include "engine/animation/Animator.h"

DESCRIBE(GymTapObject) {
    FIELDS(OnClicked);
}

void GymTapObject::SetTargetActive(bool shows) {
    if (target_) target_->SetActive(shows);
}

void GymTapObject::Set(float value) {
    animator = target_ ? target_->Get<Animator>() : nullptr;
    defaultScore = value;
    counterAddSpeed = 1;
    ShowSpeed();
    // A tap adds value / dividedSpeed to the speed: 5 gives 5 / 50 = 0.1, so 20 taps go from 1 to
    // 3.
    dividedSpeed = value <= 0 || value > 20 ? 70 : value <= 5 ? 50 : value <= 10 ? 55 : 60;
}

void GymTapObject::ShowSpeed() {
    if (animator) animator->Set("animSpeed", counterAddSpeed);
}

void GymTapObject::Tap() {
    if (!active_) return;
    counterAddSpeed = std::min(3.f, counterAddSpeed + defaultScore / dividedSpeed);
    if (animator) animator->Fire("move");
    ShowSpeed();
    AudioManager::Instance()->PlaySFX("gym-barbel-training");
    // Comes last, because the handler may switch the taps off when this one fills the bar.
    OnClicked();
}

void GymTapObject::SlowDown() {
    counterAddSpeed = std::max(1.f, counterAddSpeed - Time::Delta());
    ShowSpeed();
}

void GymTapObject::OnPointerDown(const PointerEvent& event) {
    Control::OnPointerDown(event);
    Tap();
}
