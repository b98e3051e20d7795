/*
 * Reuses thrown projectiles by moving them between parents: whatever hangs below a waiting root is
 * free to take. Who takes one has to give it back, or the next request may need a new copy.
 */
#include "combat/ProjectileManager.h"

#include "combat/AOEProjectile.h"

DESCRIBE(ProjectileManager) {
    FIELDS(projectileTemplate, aoeProjectileTemplate, activeRoot, projectileRoot, aoeProjectileRoot);
}

Ref<Object> ProjectileManager::Take(const Ref<Object>& root, const Asset<Template>& original) {
    // Each kind needs its own root, since the first child is taken unchecked and the caller then
    // looks for its component on it.
    if (root->ChildCount() == 0) return TheWorld().Copy(original, activeRoot);
    Ref<Object> taken = root->Child(0);
    taken->SetParent(activeRoot);
    return taken;
}

Ref<Projectile> ProjectileManager::GetProjectile() { return Take(projectileRoot, projectileTemplate)->Get<Projectile>(); }
Ref<AOEProjectile> ProjectileManager::GetAOEProjectile() {
    return Take(aoeProjectileRoot, aoeProjectileTemplate)->Get<AOEProjectile>();
}
void ProjectileManager::ReturnProjectileToPool(const Ref<Projectile>& projectile) {
    projectile->object()->SetParent(projectileRoot);
}
void ProjectileManager::ReturnAOEProjectileToPool(const Ref<AOEProjectile>& projectile) {
    projectile->object()->SetParent(aoeProjectileRoot);
}
