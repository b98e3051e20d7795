#pragma once

#include "engine/Enum.h"

/// Places with music of their own. Rumah is the player's home.
ENUM(BGMAreaEnum, Default = 0, Rumah = 1, KotaLanoraLamaCh2Sad = 2, KotaLanoraLama = 3);
