/*
 * Runs the hit flash as a small state machine: a trigger starts the rise from idle, the end of the
 * rise starts the fall, and the fall ends in idle. Both halves share one timer, which each entry
 * sets back to zero.
 */
#include "combat/HUDPlayerHitIndicator.h"

#include "core/animation/EasingAnimationEquations.h"

DESCRIBE(HUDPlayerHitIndicator) {
    FIELDS(canvasGroup, indicatorDuration);
    OPERATIONS(TriggerIndicator);
}

void HUDPlayerHitIndicator::OnCreated() {
    auto begin = [this] { _timer = 0; };
    _fsm.Initialize({{IndicatorState::Idle, {}},
                     {IndicatorState::FadeIN, {begin, [this] { Fade(0, 1, IndicatorState::FadeOUT); }}},
                     {IndicatorState::FadeOUT, {begin, [this] { Fade(1, -1, IndicatorState::Idle); }}}});
    _fsm.ChangeState(IndicatorState::Idle);
    canvasGroup->alpha = 0;
}

void HUDPlayerHitIndicator::OnUpdate() {
    _fsm.Update();
}

void HUDPlayerHitIndicator::TriggerIndicator() {
    if (_fsm.StateInitialized && _fsm.currentstate == IndicatorState::Idle) _fsm.ChangeState(IndicatorState::FadeIN);
}

void HUDPlayerHitIndicator::Fade(double from, double change, IndicatorState next) {
    float duration = indicatorDuration / 2;
    _timer += Time::Delta();
    // With indicatorDuration 1 each half lasts 0.5 seconds. From then on the easing is skipped and
    // alpha lands exactly on 1 or 0.
    bool isOver = _timer >= duration;
    double alpha = isOver ? from + change : EasingAnimationEquations::CubicEaseOut(_timer, from, change, duration);
    canvasGroup->alpha = float(alpha);
    if (isOver) _fsm.ChangeState(next);
}
