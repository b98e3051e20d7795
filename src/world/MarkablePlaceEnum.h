#pragma once

#include "engine/Enum.h"

/// Places where items can be had and that the map can mark.
ENUM(MarkablePlaceEnum, NotMarkable = 0, TokoBatu = 1, TokoJar = 2, TokoArtifact = 3, OrientPlatformNormal = 4,
     OrientPlatformUnknown = 5, OrientPlatformFire = 6, ForestPlatformGrass = 7, ForestPlatformWater = 8);
