#pragma once

#include "engine/Enum.h"

/// Places with music of their own. Rumah is the player's home, KotaLanoraLama the old square, Ch2Sad while somebody is missed.
ENUM(BGMAreaEnum, Default = 0, Rumah = 1, KotaLanoraLamaCh2Sad = 2, KotaLanoraLama = 3, Venue = 4, Beach = 5, Casino = 6);
