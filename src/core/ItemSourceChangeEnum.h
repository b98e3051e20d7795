#pragma once

#include "engine/Enum.h"

/// Who changed an item list.
ENUM(ItemSourceChangeEnum, Pickables = 0, System = 1, Inventory = 2, Chest = 3);
