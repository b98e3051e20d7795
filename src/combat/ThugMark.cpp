/*
 * Moves the mark each frame to the first listed spot with a thug about. One who is dead or walking
 * off to despawn doesn't count, so a later spot can take over.
 */
#include "combat/ThugMark.h"

#include "combat/EnemyPreman.h"
#include "combat/EnemySpawner.h"

DESCRIBE(ThugMark) { FIELDS(spots, mark); }

static bool IsThere(const SpawnerPreman& spot) {
    const Ref<EnemyPreman>& thug = spot.spawnedEnemy;
    return thug && thug->State() != EnemyState::Dead && thug->State() != EnemyState::WalkToDespawn;
}

void ThugMark::OnUpdate() {
    const auto found = std::ranges::find_if(spots, [](const Ref<SpawnerPreman>& spot) { return spot && IsThere(*spot); });
    mark->SetActive(found != spots.end());
    if (found != spots.end()) mark->SetPosition((*found)->spawnPos->Position());
}
