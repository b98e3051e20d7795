/*
 * Registers the figures that make up an enemy kind's strength.
 */
#include "combat/EnemyStatConfiguration.h"

DESCRIBE(EnemyStatConfiguration) {
    FIELDS(enemyName, healthPoint, baseDamage, heavyDamage, healPerSecond, attackInterval, attackSpeed, isBoss);
}
