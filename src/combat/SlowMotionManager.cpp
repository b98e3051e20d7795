/*
 * Drops the game's speed at once and raises it again frame by frame until it is back at 1.
 */
#include "combat/SlowMotionManager.h"

#include "engine/Time.h"

DESCRIBE(SlowMotionManager) {
    FIELDS(slowdownFactor, defaultSlowmotionLength);
    OPERATIONS(SlowDownTime);
}

void SlowMotionManager::SlowDownTime(float length) {
    _slowmotionLength = length > 0 ? length : defaultSlowmotionLength;
    _isSlowingDown = true;
    Time::SetSlowMotion(slowdownFactor);
}

void SlowMotionManager::OnUpdate() {
    if (!_isSlowingDown || Time::IsPaused()) return;
    // Real time drives the climb, as game time is slowed itself. From 0.05 with a length of 1 it
    // takes about 0.95 real seconds.
    float speed = std::min(1.f, Time::SlowMotion() + Time::RealDelta() / _slowmotionLength);
    Time::SetSlowMotion(speed);
    _isSlowingDown = speed < 1;
}

/// Whatever ends it, nobody is left in slow motion.
void SlowMotionManager::OnDisabled() {
    if (_isSlowingDown) Time::SetSlowMotion(1);
    _isSlowingDown = false;
}
