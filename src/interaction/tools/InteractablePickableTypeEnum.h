#pragma once

#include "engine/Enum.h"

/// Which tool works on which target: a tool acts only on targets of its own kind.
ENUM(InteractablePickableTypeEnum, None = 0, Brush = 1, Wrench = 2, BaseballBat = 3, WateringCan = 4, Gunting = 5);
