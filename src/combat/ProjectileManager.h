// The things that a boss throws: taken when thrown, back again when they have landed.
#pragma once

#include "engine/World.h"

using namespace engine;

class AOEProjectile;
class Projectile;

class ProjectileManager : public Component {
    COMPONENT(ProjectileManager, Component);

  public:
    Asset<Template> projectileTemplate, aoeProjectileTemplate;
    Ref<Object> activeRoot;                          ///< those in the air
    Ref<Object> projectileRoot, aoeProjectileRoot;   ///< those that wait

    // When none waits there is a new one.
    Ref<Projectile> GetProjectile();
    Ref<AOEProjectile> GetAOEProjectile();
    void ReturnProjectileToPool(const Ref<Projectile>& projectile);
    void ReturnAOEProjectileToPool(const Ref<AOEProjectile>& projectile);

  private:
    Ref<Object> Take(const Ref<Object>& root, const Asset<Template>& original);
};
