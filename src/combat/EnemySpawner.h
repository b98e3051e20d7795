#pragma once

#include "engine/World.h"

namespace engine {
class Collider;
}
using namespace engine;

class EnemyPreman;

/// A spot at which an enemy stands.
class EnemySpawner : public Component {
    COMPONENT(EnemySpawner, Component);

  public:
    /// What its state may be.
    static constexpr int kArmed = -1, kSpent = 0, kOut = 1;

    std::vector<Asset<Template>> enemyToSpawn;  ///< one of them
    Ref<Object> spawnPos, despawnPos;           ///< where he stands, and where he leaves
    Ref<Collider> guardingArea;                 ///< who enters it is seen

    virtual void SpawnEnemy() {}
    virtual void OnPlayerSighted() {}
    virtual void DespawnEnemy() {}
    void SetSpawnerState(int state);
    int SpawnState() const { return _spawnState; }

  protected:
    EnemySpawner() = default;

  private:
    int _spawnState = kArmed;
};

/// One street thug a day. Beaten or paid, the next one comes only after a night.
class SpawnerPreman : public EnemySpawner {
    COMPONENT(SpawnerPreman, EnemySpawner);

  public:
    Ref<EnemyPreman> spawnedEnemy;  ///< who is out

    void SpawnEnemy() override { StartRoutine(SpawnSoon()); }
    void OnPlayerSighted() override;
    void DespawnEnemy() override;
    void ResetSpawnState() { SetSpawnerState(kArmed); }

  protected:
    void OnStarted() override;

  private:
    Routine SpawnSoon();
};
