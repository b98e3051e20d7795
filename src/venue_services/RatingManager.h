// How well the venue is liked.
#pragma once

#include "core/SingletonSceneSpecific.h"

/// Things in the venue that please customers. Several of one kind please no more than one.
struct RatingXPIncrease {
    std::string itemID;
    float xpIncrease = 0;
    std::vector<int64_t> instanceIDs;
};

class RatingManager : public SingletonSceneSpecific<RatingManager> {
    COMPONENT(RatingManager, SingletonSceneSpecific);

  public:
    // --- settings: what the venue loses when ...
    float xpReductionBillingProposalTimeout = 10;  ///< a customer's proposal was never answered

    void AddXPIncrease(const std::string& itemID, int64_t instanceID, float xpIncrease);
    void RemoveXPIncrease(const std::string& itemID, int64_t instanceID);
    /// Rating XP that each content customer brings on top.
    float CurrentXPIncrease() const;

  private:
    std::vector<RatingXPIncrease> xpIncreases;
};
