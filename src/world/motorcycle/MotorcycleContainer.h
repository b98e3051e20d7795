// A model of motorcycle: what it costs, what it can do at each tier, and how far the player's own one has come.
#pragma once

#include <string>
#include <vector>

#include "core/language/TextKey.h"
#include "engine/Asset.h"
#include "items/ItemPrice.h"

struct MotorcycleUpgradeTier {
    RECORD(MotorcycleUpgradeTier);
    float maxSpeed = 10;            ///< metres a second
    float acceleration = 1;         ///< share of the way to that speed that it comes nearer in a second
    float brakingDeceleration = 2;
    float steerStrength = 90;       ///< degrees a second at full speed
    float maxFuelCapacity = 10;
    ItemPrice price;
    std::string deed;               ///< to have it, for quests
};

struct MotorcycleContainer {
    RECORD(MotorcycleContainer);
    // --- settings
    TextKey motorcycleNameID;              ///< in the save, and the key of its name
    bool showOnMotorUnlockUI = true;       ///< on sale at the dealer's
    std::string questCompleteRequirement;  ///< must be rewarded before it can be bought; empty: none
    TextKey lockedDescStringID;            ///< says so
    engine::Asset<engine::Template> motorcycleTemplate;
    int defaultTier = -1;                  ///< of a new game; -1: not owned
    std::vector<MotorcycleUpgradeTier> upgradeTiers;  ///< the first is what one buys

    // --- running state
    int currTier = -1;
    float currFuel = 0;  ///< while it isn't in the world

    bool IsOwned() const { return currTier >= 0; }
    const MotorcycleUpgradeTier* GetCurrTierStats() const { return Tier(currTier); }
    const MotorcycleUpgradeTier* GetNextTierStats() const { return Tier(currTier + 1); }
    bool IsReadyToUnlock() const;

  private:
    const MotorcycleUpgradeTier* Tier(int tier) const;
};
