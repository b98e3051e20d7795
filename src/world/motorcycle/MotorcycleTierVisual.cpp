/*
 * Switches model parts on and off to match a motorcycle's tier, skipping references that are
 * empty.
 */
#include "world/motorcycle/MotorcycleTierVisual.h"

DESCRIBE(MotorcycleTierVisual) {
    FIELDS(objectsActivateWhenTierUnlocked, objectsDeactivateWhenTierUnlocked);
}

static void SetActive(const std::vector<engine::Ref<engine::Object>>& parts, bool active) {
    for (const engine::Ref<engine::Object>& part : parts) {
        if (part) part->SetActive(active);
    }
}

void MotorcycleTierVisual::Show(const std::vector<MotorcycleTierVisual>& tiers, int currTier) {
    // Everything listed is hidden first, so nothing remains from the tier shown before.
    for (const MotorcycleTierVisual& tier : tiers) {
        SetActive(tier.objectsActivateWhenTierUnlocked, false);
        SetActive(tier.objectsDeactivateWhenTierUnlocked, false);
    }
    for (int i = 0; i < int(tiers.size()); ++i) {
        SetActive(tiers[size_t(i)].objectsActivateWhenTierUnlocked, i <= currTier);
        // Runs after this tier's own parts and those of earlier tiers are on, so its hiding wins
        // over them.
        if (i <= currTier) SetActive(tiers[size_t(i)].objectsDeactivateWhenTierUnlocked, false);
    }
}
