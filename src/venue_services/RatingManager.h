// How well the venue is liked: a level that content customers raise and mishaps lower. It decides which customers
// come and how long they want to play.
#pragma once

#include "core/LevelProperty.h"
#include "core/SingletonSceneSpecific.h"
#include "persistence/ISaved.h"

class LanoraTableScript;

class RatingManager : public SingletonSceneSpecific<RatingManager>, public ISaved {
    COMPONENT(RatingManager, SingletonSceneSpecific);

  public:
    // --- settings
    int maxLevel = 20;
    std::vector<LevelProperty> ratingLevels;  ///< in level order; never empty
    int defaultXPIncrease = 0;                ///< that every content customer brings on top
    // Rating XP that the venue loses when ...
    float xpReductionBillingProposalTimeout = 10;            ///< a proposal was never answered
    float xpReductionMatiListrikCustDiusir = 10;             ///< a blackout drove everybody out; once
    float xpReductionLantaiKotor = 3;                        ///< a customer finishes on a dirty floor
    float xpReductionCustomerDitakutinHantu = 5;             ///< a ghost scared one away
    float xpReductionCustomerDigangguBocil = 3;              ///< the kid annoyed one to the end
    float xpReductionCustomerDoneBillingMatiInternet = 3;    ///< one finishes without internet

    Event<float> OnXPChanged;  ///< with the XP gathered within the level

    // --- state
    float currRatingLevel = 1;
    float currXPThisLevel = 0;
    int currXPRequired = 0;  ///< to complete the current level
    float totalXP = 0;       ///< saved; all else follows from it

    /// The start-up push. Only the first one counts, until progress is replaced as a whole.
    void LoadLevel(float totalExp);
    /// A content customer paid.
    void CustomerSelesaiAddXP(const Ref<LanoraTableScript>& setup, bool custUsedToilet);
    void AddXP(float xpToAdd, bool doubleXP);
    void ReduceXP(float xpToReduce);  ///< its sign doesn't matter

    /// Things in the venue that please customers; several of one kind please no more than one.
    void AddXPIncrease(const std::string& itemID, int64_t instanceID, float xpIncrease);
    void RemoveXPIncrease(const std::string& itemID, int64_t instanceID);
    float CurrentXPIncrease() const;
    void AddXPMultiplierItem(const std::string& itemID, int64_t instanceID, float xpMultiplier, bool isOnLoaded);
    void RemoveXPMultiplierItem(const std::string& itemID, int64_t instanceID);

    int GetCurrXPNeeded() const { return currXPRequired; }
    int GetCurrXPForCurrLvl() const { return int(currXPThisLevel); }
    float GetCurrRatingLevelDecimal() const;  ///< the level, and how far it has come
    bool IsRequiredLevelMet(float requiredLvl) const { return requiredLvl <= currRatingLevel; }
    bool IsCurrLevelWithinRange(int least, int most) const { return float(least) <= currRatingLevel && currRatingLevel <= float(most); }
    bool IsCurrXPMaxed() const { return totalXP >= maxXPLimit - 1; }

    SaveTurn Turn() const override { return SaveTurn::Rating; }
    void LoadFrom(OfflineDataManager& hub) override;
    void SaveTo(OfflineDataManager& hub) override;

  protected:
    void InitializeAwake() override;

  private:
    void CalculateCurrMaxXP();
    void CalculateCurrLevel();
    void CountReachedLevels() const;  ///< as achievements, the first one too
    float XPMultiplier() const;

    float maxXPLimit = 0;
    std::vector<ActiveXPItem> activeXPItems;
    std::vector<ActiveMultiplierItem> activeXPMultiplierItems;
    bool hasLoaded = false;
};
