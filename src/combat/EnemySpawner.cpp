/*
 * Puts a thug on his spot and keeps a state that says whether one is due. A spawn goes through
 * only while the state is armed and turns it to out; despawning makes it spent, and nightfall arms
 * it again for the next start of day. Each change of state also asks for a save.
 */
#include "combat/EnemySpawner.h"

#include "combat/EnemyPreman.h"
#include "engine/physics/Collider.h"
#include "engine/Random.h"
#include "events/DayNightManager.h"
#include "persistence/OfflineDataManager.h"
#include "quests/QuestManager.h"

DESCRIBE(EnemySpawner) {
    FIELDS(enemyToSpawn, spawnPos, despawnPos, guardingArea);
    OPERATIONS(SpawnEnemy, OnPlayerSighted, DespawnEnemy);
}
DESCRIBE(SpawnerPreman) {
    FIELDS(spawnedEnemy);
}

void EnemySpawner::SetSpawnerState(int state) {
    _spawnState = state;
    OfflineDataManager::Instance()->MarkSaveIsRequired();
}

void SpawnerPreman::OnStarted() {
    guardingArea->SetEnabled(false);
    SpawnEnemy();
    Ref<DayNightManager> clock = DayNightManager::Instance();
    clock->OnDayStartEvent.Add(this, &SpawnerPreman::SpawnEnemy);
    clock->OnNightStartEvent.Add(this, &SpawnerPreman::ResetSpawnState);
}

/// By then the save has told the time, and whether the tutorial runs.
Routine SpawnerPreman::SpawnSoon() {
    for (int i = 0; i < 3; ++i) co_await NextFrame();
    // Nightfall arms the spot even while a thug is still out, so the test of spawnedEnemy is what
    // keeps a second one from joining him at the start of day.
    if (QuestManager::IsTutorialRunning() || SpawnState() != kArmed || spawnedEnemy ||
        DayNightManager::Instance()->currTimeDay == TimeDay::Night) {
        co_return;
    }
    const Asset<Template>& kind = enemyToSpawn[size_t(Random::Range(0, int(enemyToSpawn.size())))];
    spawnedEnemy = TheWorld().Copy(kind, spawnPos)->Get<EnemyPreman>();
    spawnedEnemy->Spawn(spawnPos, this);
    guardingArea->SetEnabled(true);
    SetSpawnerState(kOut);
}

void SpawnerPreman::OnPlayerSighted() {
    if (spawnedEnemy) spawnedEnemy->onPlayerSighted();
}

void SpawnerPreman::DespawnEnemy() {
    if (spawnedEnemy) spawnedEnemy->object()->Destroy();
    spawnedEnemy = nullptr;
    SetSpawnerState(kSpent);
}
