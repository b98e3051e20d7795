/*
 * Describes the can's one field, how much it refills.
 */
#include "world/motorcycle/MotorFuelCanScript.h"

DESCRIBE(MotorFuelCanScript) { FIELDS(fuelRefill); }
