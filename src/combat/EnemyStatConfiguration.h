#pragma once

#include "core/language/TextKey.h"
#include "engine/Asset.h"

using namespace engine;

/// How strong a kind of enemy is.
class EnemyStatConfiguration : public DataAsset {
    DATA_ASSET(EnemyStatConfiguration, DataAsset);

  public:
    TextKey enemyName;
    int healthPoint = 0;
    int baseDamage = 0;        ///< of a usual strike
    int heavyDamage = 0;
    int healPerSecond = 0;     ///< while it regains health
    float attackInterval = 1;  ///< seconds between strikes, at speed 1
    float attackSpeed = 1;     ///< divides that
    bool isBoss = false;       ///< its health shows on the screen, not above it
};
