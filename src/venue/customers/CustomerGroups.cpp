/*
 * Chooses which group of customers the next one comes from, and finds a customer's group again by
 * ID. Draw filters the groups through CanCustomerGroupSpawn and then picks at random; Find ignores
 * those conditions. Both answer with an index into the caller's list, or -1.
 */
#include "venue/customers/CustomerGroups.h"

#include <algorithm>

#include "core/CoreExtension.h"
#include "events/DayNightManager.h"
#include "persistence/OfflineDataManager.h"
#include "venue_services/RatingManager.h"

DESCRIBE(CustomerIDAndPrefab) { FIELDS(customerID, prefab); }
DESCRIBE(RatingBasedCustomer) {
    FIELDS(requiredRatingLevel, spawnTime, pcThemeSpecialCustGroup, limitSpawnInThisGroup, canSpawnWhenNPCComplexityLow,
           hideFromRatingApp, isFeaturedGroup, customerPrefabs);
}

bool RatingBasedCustomer::IsLevelRequirementMet() const {
    // Groups that ask for level 0 or less need no rating; without a RatingManager they are the
    // only ones to pass.
    return requiredRatingLevel <= 0 ||
           (RatingManager::HasInstance() && RatingManager::Instance()->IsRequiredLevelMet(float(requiredRatingLevel)));
}

bool RatingBasedCustomer::CanCustomerGroupSpawn(PCPartThemeEnum theme) const {
    if (customerPrefabs.empty() || pcThemeSpecialCustGroup != theme) return false;
    if (!canSpawnWhenNPCComplexityLow && OfflineDataManager::Instance()->npcComplexity == 0) return false;
    if (spawnTime != QuestAvailableTime::AllTheTime && DayNightManager::HasInstance()) {
        bool isDay = DayNightManager::Instance()->currTimeDay == TimeDay::Day;
        // At night isDay is false, so a DaytimeOnly group is refused and a night group passes.
        // Without a DayNightManager the time isn't checked.
        if (isDay != (spawnTime == QuestAvailableTime::DaytimeOnly)) return false;
    }
    return IsLevelRequirementMet() && !IsSpawnedReachedLimit();
}

int CustomerGroups::Draw(const std::vector<RatingBasedCustomer>& groups, PCPartThemeEnum theme, float featuredChance) {
    std::vector<int> featured, ordinary;
    for (size_t i = 0; i < groups.size(); ++i) {
        if (groups[i].CanCustomerGroupSpawn(theme)) (groups[i].isFeaturedGroup ? featured : ordinary).push_back(int(i));
    }
    // The roll matters only when both lists have groups; otherwise the one that has some is used,
    // and two empty lists give -1.
    bool isFeatured = ordinary.empty() || (!featured.empty() && featuredChance >= float(Random::Range(0, 100)));
    const std::vector<int>& pool = isFeatured ? featured : ordinary;
    return pool.empty() ? -1 : CoreExtension::GetRandomItem(pool);
}

int CustomerGroups::Find(const std::vector<RatingBasedCustomer>& groups, const std::string& customerID, Asset<Template>& prefab) {
    int group = -1;
    for (size_t i = 0; i < groups.size(); ++i) {
        auto found = std::ranges::find(groups[i].customerPrefabs, customerID, &CustomerIDAndPrefab::customerID);
        if (customerID.empty() || found == groups[i].customerPrefabs.end()) continue;
        // The search goes on after a match, so the last group with this ID wins. Without a match
        // prefab stays untouched.
        group = int(i);
        prefab = found->prefab;
    }
    return group;
}
