/*
 * An enum of two values with fixed numbers, 0 and 1.
 */
#pragma once

#include "engine/Enum.h"

ENUM(Gender, Male = 0, Female = 1);
