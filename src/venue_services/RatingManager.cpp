#include "venue_services/RatingManager.h"

DESCRIBE(RatingManager) {
    FIELDS(xpReductionBillingProposalTimeout);
}

void RatingManager::AddXPIncrease(const std::string& itemID, int64_t instanceID, float xpIncrease) {
    for (RatingXPIncrease& entry : xpIncreases) {
        if (entry.itemID == itemID) return entry.instanceIDs.push_back(instanceID);
    }
    xpIncreases.push_back({itemID, xpIncrease, {instanceID}});
}

void RatingManager::RemoveXPIncrease(const std::string& itemID, int64_t instanceID) {
    for (size_t i = 0; i < xpIncreases.size(); ++i) {
        std::vector<int64_t>& instances = xpIncreases[i].instanceIDs;
        if (xpIncreases[i].itemID != itemID) continue;
        auto found = std::find(instances.begin(), instances.end(), instanceID);
        if (found != instances.end()) instances.erase(found);
        if (instances.empty()) xpIncreases.erase(xpIncreases.begin() + long(i));
        return;
    }
}

float RatingManager::CurrentXPIncrease() const {
    float sum = 0;
    for (const RatingXPIncrease& entry : xpIncreases) sum += entry.xpIncrease;
    return sum;
}
