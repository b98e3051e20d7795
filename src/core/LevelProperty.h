// Shared by the player's level and the venue's popularity.
#pragma once

#include <string>
#include <vector>

#include "engine/Describe.h"

/// One row of a level table.
struct LevelProperty {
    RECORD(LevelProperty);
    int level = 0;
    int requiredXPThisLevel = 0;       ///< to complete this level
    float crystalRewardThisLevel = 0;  ///< on reaching it
};

/// An item that multiplies XP while it stands somewhere.
struct ActiveMultiplierItem {
    std::string itemID;
    float multiplier = 0;
    std::vector<int64_t> currActiveItems;  ///< ids of the placed objects
};

/// An item that adds to XP while it stands somewhere.
struct ActiveXPItem {
    std::string itemID;
    float xpIncrease = 0;
    std::vector<int64_t> currActiveItems;
};
