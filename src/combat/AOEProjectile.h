#pragma once

#include "combat/Projectile.h"

class AOETargetVisual;

/// A thing thrown to where somebody stands at that moment. There it leaves an area that hurts for a while.
class AOEProjectile : public Projectile {
    COMPONENT(AOEProjectile, Projectile);

  public:
    struct Area {
        float radius = 1;                    ///< metres
        float duration = 1;                  ///< seconds
        std::function<void()> onInsideRadius;  ///< each second for who is in it
        Ref<AOETargetVisual> visual;
    };
    void ShotAOEProjectile(Vec3 from, const Ref<Object>& target, float speed, const Area& area, Landed onHit);

  protected:
    void Fly() override;

  private:
    Area _area;
    Vec3 _start{0}, _impactTarget{0};
    Ref<Object> _aimedAt;
    Landed onLanded;
};
