/*
 * Describes a boss who lists no fields or operations of his own.
 */
#include "combat/BossPremanPopcorn.h"

DESCRIBE(BossPremanPopcorn) {}
