// The player's bag grows in tiers that are bought one after another. It never shrinks.
#pragma once

#include "core/SingletonSceneSpecific.h"
#include "items/ItemPrice.h"
#include "persistence/ISaved.h"

struct BagTierClass {
    RECORD(BagTierClass);
    int slotAddition = 0;   ///< slots that come with this tier
    ItemPrice unlockPrice;  ///< of the first tier it is never paid
};

class BagUpgradeManager : public SingletonSceneSpecific<BagUpgradeManager>, public ISaved {
    COMPONENT(BagUpgradeManager, SingletonSceneSpecific);

  public:
    std::vector<BagTierClass> tiers;

    int CurrTier() const { return currTier; }
    bool IsMaxUpgraded() const { return currTier >= int(tiers.size()) - 1; }
    int GetCurrTierBagSlotAmount() const { return SlotsUpTo(currTier); }
    int GetNextTierBagSlotAmount() const { return SlotsUpTo(IsMaxUpgraded() ? currTier : currTier + 1); }
    const ItemPrice* GetNextTierPrice() const;  ///< null at the last tier
    bool UpgradeTier();                         ///< for money

    /// The start-up push, after the bags.
    void Load(int tier);
    int Save() const { return currTier; }

    SaveTurn Turn() const override { return SaveTurn::BagUpgrade; }
    void LoadFrom(OfflineDataManager& hub) override;
    void SaveTo(OfflineDataManager& hub) override;

  private:
    int SlotsUpTo(int tier) const;
    void RefreshBagSlotAmount();
    int currTier = 0;
};
