/*
 * Sells the bag's tiers in order and keeps the inventory's slots in step. Loading and buying both
 * set currTier first, then RefreshBagSlotAmount adds what is missing.
 */
#include "venue_services/BagUpgradeManager.h"

#include "items/InventoryManager.h"
#include "items/UpgradePrice.h"
#include "persistence/OfflineDataManager.h"
#include "platform/Analytics.h"

DESCRIBE(BagTierClass) {
    FIELDS(slotAddition, unlockPrice);
}

DESCRIBE(BagUpgradeManager) {
    FIELDS(tiers);
}

int BagUpgradeManager::SlotsUpTo(int tier) const {
    int slots = 0;
    // Tiers add up: with additions of 10, 5 and 5, tier 1 gives 15 slots.
    for (int i = 0; i <= tier && i < int(tiers.size()); ++i) slots += tiers[size_t(i)].slotAddition;
    return slots;
}

const ItemPrice* BagUpgradeManager::GetNextTierPrice() const {
    return IsMaxUpgraded() ? nullptr : &tiers[size_t(currTier + 1)].unlockPrice;
}

void BagUpgradeManager::Load(int tier) {
    // A saved tier outside the list, such as 4 of 3, falls back to the first.
    currTier = tier >= 0 && tier < int(tiers.size()) ? tier : 0;
    RefreshBagSlotAmount();
}

void BagUpgradeManager::RefreshBagSlotAmount() {
    constexpr auto kBag = InventoryManager::InventoryTypeEnum::GlobalBag;
    Ref<InventoryManager> inventory = InventoryManager::Instance();
    // Only the difference is added: 20 due and 15 present adds 5. A surplus stays.
    int missing = GetCurrTierBagSlotAmount() - inventory->SaveListItemSlotAmount(kBag);
    if (missing > 0) inventory->AddSlotAmount(missing, kBag);
}

bool BagUpgradeManager::UpgradeTier() {
    const ItemPrice* price = GetNextTierPrice();
    // Payment is tried only when a next tier exists, and a refusal leaves the tier as it was.
    if (!price || !PayForUpgrade(*price)) return false;
    ++currTier;
    RefreshBagSlotAmount();
    Analytics::Get().DesignEvent(fmt::format("Tool:Bag:Upgrade:Tier-{}", currTier));
    OfflineDataManager::Instance()->SaveAllData();
    return true;
}

void BagUpgradeManager::LoadFrom(OfflineDataManager& hub) { Load(hub.bagUpgradeTier); }

void BagUpgradeManager::SaveTo(OfflineDataManager& hub) { hub.bagUpgradeTier = Save(); }
