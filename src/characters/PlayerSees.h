#pragma once

#include "engine/Math.h"

/// Whether the player would notice if somebody who stands there came or went.
bool PlayerSees(engine::Vec3 feet);
