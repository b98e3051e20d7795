#pragma once

#include "engine/Enum.h"

/// What a station is doing.
ENUM(PCState,
     NotReady = 0,     // something is missing, or it doesn't stand in the venue
     Standby = 1,      // free: calls a customer after a while
     Reserved = 2,     // a customer is on the way
     WaitBilling = 3,  // the seated customer's proposal waits for the operator
     InUse = 4,        // the accepted time runs
     MatiListrik = 5   // blackout: its timer stands still
);

/// In the order in which the whole venue lists them: registry, tabs, animations.
ENUM(StationKind, PC = 0, Console = 1, VR = 2, Arcade = 3, Smartphone = 4);
inline constexpr int kStationKinds = 5;
