/*
 * Puts the object on the first waypoint when enabled, then moves it from one to the next without
 * end. Each finished move starts the following one, and disabling breaks this chain by cancelling
 * the object's tweens.
 */
#include "core/animation/TweenWaypointMovement.h"

DESCRIBE(Waypoint) {
    FIELDS(target, alsoRotateToTarget, duration, easing);
}
DESCRIBE(TweenWaypointMovement) {
    FIELDS(waypoints);
}

void TweenWaypointMovement::OnEnabled() {
    currWaypointIdx = 0;
    if (waypoints.empty()) return;
    object()->SetPose(waypoints[0].target->Position(), waypoints[0].target->Rotation());
    Move();
}

void TweenWaypointMovement::Move() {
    const Waypoint& current = waypoints[size_t(currWaypointIdx)];
    // Wraps round: with three waypoints, 2 is followed by 0.
    int nextIdx = (currWaypointIdx + 1) % int(waypoints.size());
    const Ref<Object>& next = waypoints[size_t(nextIdx)].target;
    Ref<Object> own(object());
    // Duration and easing belong to the waypoint being left, and turning runs alongside the move.
    if (current.alsoRotateToTarget) Tween::Rotate(own, next->EulerAngles(), current.duration).Ease(current.easing);
    Tween::Move(own, next->Position(), current.duration)
        .Ease(current.easing)
        .Then([self = Ref<TweenWaypointMovement>(this), nextIdx] {
            self->currWaypointIdx = nextIdx;
            self->Move();
        });
}

void TweenWaypointMovement::OnDisabled() {
    Tween::CancelAll(Ref<Object>(object()));
}
