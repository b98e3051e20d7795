/*
 * Registers the fields of both skill records; currentSequence isn't among them.
 */
#include "combat/SkillConfig.h"

DESCRIBE(SkillConfig) {
    FIELDS(type, needChargeToCast, castingDuration, skillRadius, skillDuration, skillDamage, dotDamage);
}
DESCRIBE(SkillCastingSequence) {
    FIELDS(sequences);
}
