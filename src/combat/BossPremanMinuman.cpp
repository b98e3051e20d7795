/*
 * Describes a boss with no fields or operations beyond his base.
 */
#include "combat/BossPremanMinuman.h"

DESCRIBE(BossPremanMinuman) {}
