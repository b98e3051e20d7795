/*
 * Describes the records and answers what depends on tier and quest.
 */
#include "world/motorcycle/MotorcycleContainer.h"

#include "quests/QuestManager.h"

DESCRIBE(MotorcycleUpgradeTier) {
    FIELDS(maxSpeed, acceleration, brakingDeceleration, steerStrength, maxFuelCapacity, price, deed);
}
DESCRIBE(MotorcycleContainer) {
    FIELDS(motorcycleNameID, showOnMotorUnlockUI, questCompleteRequirement, lockedDescStringID, motorcycleTemplate,
           defaultTier, upgradeTiers);
}

const MotorcycleUpgradeTier* MotorcycleContainer::Tier(int tier) const {
    // Null outside the list, and callers rely on it: at tier -1 the current stats are null and the
    // next are tier 0; at the last tier the next are null.
    return tier >= 0 && size_t(tier) < upgradeTiers.size() ? &upgradeTiers[size_t(tier)] : nullptr;
}

bool MotorcycleContainer::IsReadyToUnlock() const {
    return questCompleteRequirement.empty() || QuestManager::Instance()->IsCompletedQuestClaimed(questCompleteRequirement);
}
