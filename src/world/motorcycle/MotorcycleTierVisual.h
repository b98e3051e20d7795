#pragma once

#include "engine/World.h"

/// What a motorcycle shows from one tier on, and what it no longer shows.
struct MotorcycleTierVisual {
    RECORD(MotorcycleTierVisual);
    std::vector<engine::Ref<engine::Object>> objectsActivateWhenTierUnlocked, objectsDeactivateWhenTierUnlocked;

    /// Of all tiers; later ones count over earlier ones.
    static void Show(const std::vector<MotorcycleTierVisual>& tiers, int currTier);
};
