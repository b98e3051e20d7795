/*
 * Takes a ring through charging, striking and its end. InitializeAOETarget comes first, then the
 * listeners are added, then ExecuteAOE starts it. OnUpdate runs the timers: Begin ends the
 * charging, DealAOEEffect raises onTargetInsideAOE when the target is inside, and DisableAOE hides
 * the ring and forgets the listeners.
 */
#include "combat/AOETargetVisual.h"

#include "engine/render/ParticleEmitter.h"

DESCRIBE(AOETargetVisual) {
    FIELDS(AOEVisual, chargingVisual, particle, target, onTargetInsideAOE, onAOEDisabled);
    OPERATIONS(DisableAOE);
}

void AOETargetVisual::InitializeAOETarget(float radius) {
    AOERadius = radius;
    AOEVisual->SetActive(true);
    AOEVisual->SetLocalScale(Vec3(radius));
    UpdateChargingVisual(0);
    onTargetInsideAOE.RemoveListeners();
    onAOEDisabled.RemoveListeners();
    _isCharging = _effectOvertime = _countLifetime = false;
    _timer = _eotTimer = _activeCounter = 0;
}

void AOETargetVisual::ExecuteAOE(float activeDuration, bool charging, float chargingTime, bool effectOverTime,
                                 std::function<void()> onDisabled) {
    if (onDisabled) onAOEDisabled.Add(nullptr, std::move(onDisabled));
    _activeCounter = activeDuration;
    _effectOvertime = effectOverTime;
    _isCharging = charging;
    _chargingTime = chargingTime;
    _timer = 0;
    if (!charging) Begin();
}

void AOETargetVisual::Begin() {
    _isCharging = false;
    _countLifetime = true;
    UpdateChargingVisual(1);
    // A ring that strikes over time gets its first strike from OnUpdate instead, where _eotTimer
    // is still 0.
    if (!_effectOvertime) DealAOEEffect();
}

void AOETargetVisual::OnUpdate() {
    if (_isCharging) {
        _timer += Time::Delta();
        UpdateChargingVisual(std::min(1.f, _timer / _chargingTime));
        if (_timer >= _chargingTime) Begin();
    }
    if (!_countLifetime) return;
    _activeCounter -= Time::Delta();
    if (_effectOvertime) {
        _eotTimer -= Time::Delta();
        if (_eotTimer <= 0) {
            // A duration of 3 strikes at about 0, 1 and 2 seconds.
            _eotTimer = 1;
            DealAOEEffect();
        }
    }
    // Comes after the strike, so that a ring over time strikes once even with a duration of 0.
    if (_activeCounter <= 0) DisableAOE();
}

void AOETargetVisual::DealAOEEffect() {
    if (particle) particle->Play();
    Vec3 way = target->Position() - object()->Position();
    // Measured on the ground, whatever the height; exactly on the edge is outside.
    if (std::hypot(way.x, way.z) < AOERadius) onTargetInsideAOE();
}

void AOETargetVisual::DisableAOE() {
    _isCharging = _countLifetime = false;
    if (particle) particle->Stop();
    AOEVisual->SetActive(false);
    // Raised before the lists are emptied, else nobody would hear of the end. A second call finds
    // no listeners left.
    onAOEDisabled();
    onAOEDisabled.RemoveListeners();
    onTargetInsideAOE.RemoveListeners();
}

void AOETargetVisual::MoveTo(Vec3 place) {
    object()->SetPosition({place.x, object()->Position().y, place.z});
}

void AOETargetVisual::UpdateChargingVisual(float fill) {
    if (chargingVisual) chargingVisual->SetLocalScale({fill, 1, fill});
}
