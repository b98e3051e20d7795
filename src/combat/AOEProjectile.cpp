/*
 * Flies to where the target stood when it was thrown. On landing it sets up the area's visual
 * there, starts it without charging, resets itself and reports back.
 */
#include "combat/AOEProjectile.h"

#include "combat/AOETargetVisual.h"

DESCRIBE(AOEProjectile) {}

void AOEProjectile::ShotAOEProjectile(Vec3 from, const Ref<Object>& target, float speed, const Area& area, Landed onHit) {
    _area = area;
    _aimedAt = target;
    _impactTarget = target->Position();
    onLanded = std::move(onHit);
    _start = from;
    Launch(from, _impactTarget, speed, 0);
}

void AOEProjectile::Fly() {
    constexpr float kArrives = 0.25f;  // metres before it; by the way it flew, since a slow frame may carry it past
    if (GroundDistance(_start, object()->Position()) < GroundDistance(_start, _impactTarget) - kArrives) return;
    _area.visual->InitializeAOETarget(_area.radius);
    _area.visual->target = _aimedAt;
    _area.visual->MoveTo(_impactTarget);
    // Has to come after InitializeAOETarget, which removes all listeners.
    _area.visual->onTargetInsideAOE.Add(nullptr, _area.onInsideRadius);
    _area.visual->ExecuteAOE(_area.duration, false, 0, true);
    ResetProjectile();
    // Emptied before the call, so that the callback can throw again without losing the new
    // onLanded.
    if (Landed landed = std::exchange(onLanded, nullptr)) landed();
}
