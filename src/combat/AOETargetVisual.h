// A ring on the ground within which something is about to hurt, or does each second. It fills while it charges, so
// that one can step aside.
//
//     ring->InitializeAOETarget(3);
//     ring->onTargetInsideAOE.Add(this, [this] { DealAbilityDamage(10); });
//     ring->ExecuteAOE(1, true, 2, false);
#pragma once

#include "engine/World.h"

namespace engine {
class ParticleEmitter;
}
using namespace engine;

class AOETargetVisual : public Component {
    COMPONENT(AOETargetVisual, Component);

  public:
    Ref<Object> AOEVisual;             ///< the ring, made for a radius of 1 metre
    Ref<Object> chargingVisual;        ///< what fills it
    Ref<ParticleEmitter> particle;     ///< at each strike; there may be none
    Ref<Object> target;                ///< whom it hurts
    Event<> onTargetInsideAOE, onAOEDisabled;

    float Radius() const { return AOERadius; }
    bool IsActive() const { return _countLifetime || _isCharging; }

    /// Shows it, and forgets who listened to the one before.
    void InitializeAOETarget(float radius);
    /// activeDuration: seconds from the first strike on. effectOverTime: strikes each second, else once.
    void ExecuteAOE(float activeDuration, bool charging, float chargingTime, bool effectOverTime,
                    std::function<void()> onDisabled = {});
    void DisableAOE();
    /// Keeps its height.
    void MoveTo(Vec3 place);

  protected:
    void OnUpdate() override;

  private:
    void Begin();
    void DealAOEEffect();
    void UpdateChargingVisual(float fill);

    float AOERadius = 1;
    bool _isCharging = false, _effectOvertime = false, _countLifetime = false;
    float _chargingTime = 0, _timer = 0;  ///< seconds of charging, and how many have passed
    float _eotTimer = 0, _activeCounter = 0;  ///< seconds until the next strike, and until the end
};
