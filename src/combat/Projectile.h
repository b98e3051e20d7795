#pragma once

#include "engine/World.h"

namespace engine {
class ParticleEmitter;
}
using namespace engine;

/// A thing thrown straight ahead. It doesn't steer: who steps aside is missed.
class Projectile : public Component {
    COMPONENT(Projectile, Component);

  public:
    Ref<Object> visual;                   ///< shown while it flies
    Ref<ParticleEmitter> despawnParticle; ///< where it ends without a hit
    Vec3 spin{0};                         ///< degrees a second that it tumbles

    struct Shot {
        Vec3 from{0};
        Ref<Object> target;
        float maxTravelDistance = 10;     ///< metres on the ground
        float speed = 5;                  ///< metres a second
        float yOffset = 0;                ///< added to the direction's height
    };
    using Landed = std::function<void()>;
    void ShotProjectile(const Shot& shot, Landed onHit, Landed onMiss);
    bool IsFlying() const { return _isShooted; }

  protected:
    void OnUpdate() override;
    void OnDisabled() override { ResetProjectile(); }
    virtual void Fly();
    void Launch(Vec3 from, Vec3 to, float speed, float yOffset);
    void ResetProjectile();
    static float GroundDistance(Vec3 a, Vec3 b) { return std::hypot(a.x - b.x, a.z - b.z); }

  private:
    void End(const Landed& landed);
    Shot _shot;
    Landed onHitTarget, onMissTarget;
    Vec3 velocity{0};
    bool _isShooted = false;
};
