/*
 * Turns a wrench and its bolt by drags or a held input action. Both go through Turn, which lowers
 * the angles and fires OnReachTarget at the end of a turn; Release reports a partial turn through
 * OnDragRelease and swings the wrench back. From the end of a turn until that swing is over,
 * onReachTarget makes Turn ignore input.
 */
#include "minigames/wrench/WrenchRotateOnDrag.h"

#include "core/sound/AudioManager.h"
#include "engine/Time.h"
#include "engine/input/Input.h"
#include "engine/ui/Canvas.h"

DESCRIBE(WrenchRotateOnDrag) {
    FIELDS(speed, rotateValue, boltRotateValue, timer, keySpeed, OnReachTarget, OnDragRelease);
}

void WrenchRotateOnDrag::SetTarget(const Ref<Object>& wrench, const Ref<Object>& newBolt) {
    target = wrench;
    bolt = newBolt;
}

void WrenchRotateOnDrag::SetActive(bool takesDrags) {
    active = takesDrags;
    object()->SetActive(takesDrags);
}

void WrenchRotateOnDrag::ResetState() {
    // A swing still running would write its own angle over the reset one.
    Tween::Cancel(swing_);
    angle = rotateValue.y;
    boltAngle = boltRotateValue.x;
    onReachTarget = keyHeld_ = false;
    counterTime = 0;
    Show();
}

void WrenchRotateOnDrag::Show() {
    if (target) target->SetLocalEulerAngles({angle, 0, 0});
    if (bolt) bolt->SetLocalEulerAngles({boltAngle, 0, 0});
}

// --- turning

void WrenchRotateOnDrag::OnDrag(const PointerEvent& event) {
    const float unit = object()->GetInParents<Canvas>()->UnitScale();
    Turn(event.delta.y / unit);
}

void WrenchRotateOnDrag::OnEndDrag(const PointerEvent&) {
    Release();
}

void WrenchRotateOnDrag::OnUpdate() {
    counterTime = std::min(counterTime + Time::Delta(), timer);
    if (!active) return;
    Ref<InputAction> turn = Input::Find("Game Turn");
    const bool isHeld = turn && turn->Value() > 0.2f;
    // Negative like a downward drag, since Turn refuses upward steps. At the default values a full
    // 1 gives 500 * 0.3 = 150 degrees a second.
    if (isHeld) Turn(-turn->Value() * keySpeed * Time::Delta());
    if (std::exchange(keyHeld_, isHeld) && !isHeld) Release();
}

void WrenchRotateOnDrag::Turn(float units) {
    const float step = units * speed;
    if (!active || onReachTarget || step > 0 || !target) return;
    if (counterTime >= timer) {
        AudioManager::Instance()->PlaySFX("wrench-repair");
        counterTime = 0;
    }
    angle += step;
    // The bolt keeps its gain: SwingBack moves the wrench alone, so turns add up until ResetState.
    boltAngle += step;
    const bool isDone = angle < rotateValue.x;
    if (isDone) angle = rotateValue.x;
    Show();
    if (!isDone) return;
    onReachTarget = true;  // until the hand lets go
    // No callback, so input stays blocked until Release starts a swing that lifts it.
    SwingBack({});
    OnReachTarget();
}

void WrenchRotateOnDrag::Release() {
    if (!active) return;
    counterTime = 0;
    if (!onReachTarget) {
        // From 120 to 60 degrees, letting go at 90 gives 30 / 60 = 0.5. A whole turn was already
        // reported by Turn and is skipped here.
        onScorePercentage = (rotateValue.y - angle) / (rotateValue.y - rotateValue.x);
        if (onScorePercentage > 0) OnDragRelease();
    }
    SetBackPosition();
}

void WrenchRotateOnDrag::SetBackPosition() {
    onReachTarget = true;
    SwingBack([this] { onReachTarget = false; });
}

void WrenchRotateOnDrag::SwingBack(std::function<void()> then) {
    // Two swings at once would both write the angle.
    Tween::Cancel(swing_);
    Tween swing = Tween::Value(Ref<Object>(object()), angle, rotateValue.y, 0.2f, [this](float value) {
        angle = value;
        Show();
    });
    if (then) swing.Then(std::move(then));
    swing_ = swing.Id();
}
