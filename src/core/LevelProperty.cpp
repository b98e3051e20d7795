/*
 * Names the fields of a level row for the engine.
 */
#include "core/LevelProperty.h"

DESCRIBE(LevelProperty) {
    FIELDS(level, requiredXPThisLevel, crystalRewardThisLevel);
}
