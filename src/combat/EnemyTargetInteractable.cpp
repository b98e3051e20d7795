/*
 * Passes a bat's damage to the enemy found through the parents, then raises OnInteract; a call
 * without damage does nothing.
 */
#include "combat/EnemyTargetInteractable.h"

#include "combat/EnemyBaseClass.h"

DESCRIBE(EnemyTargetInteractable) {
    FIELDS(OnInteract);
}

void EnemyTargetInteractable::Interacted(std::optional<int> damage) {
    if (!damage) return;
    if (Ref<EnemyBaseClass> enemy = object()->GetInParents<EnemyBaseClass>()) enemy->BatHit(*damage);
    OnInteract(*damage);
}
