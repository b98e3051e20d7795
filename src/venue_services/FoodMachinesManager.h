// The kitchen of the venue: a machine of each kind, which is locked or at one of its tiers. Each tier is an
// object of its own in the scene; only the present one shows.
#pragma once

#include "core/SceneInstance.h"
#include "core/objects/ObjectsToActivateDeactivate.h"
#include "engine/ui/Sprite.h"
#include "interaction/building/BuildItem.h"
#include "items/ItemPrice.h"
#include "persistence/ISaved.h"

struct FoodMachineSaveData;

class FoodMachineScript;
struct CustomerFoodOrder;

/// What a machine makes, and so which machine it is. The names are part of text keys.
ENUM(FoodTypeEnum, Qamua = 0, Dodol = 1, Bakso = 2, Mie = 3, Nasgor = 4, MirasJ = 5);
using FoodMachineTypeEnum = FoodTypeEnum;

struct FoodMachineUpgradeTier {
    RECORD(FoodMachineUpgradeTier);
    Ref<FoodMachineScript> foodMachine;
    float malfunctionChance = 0;  ///< percent, that a use breaks it
    float interactionDur = 10;    ///< seconds; see GetInteractDur
    Asset<Sprite> iconSprite;
    std::vector<Ref<Object>> objectsToActivateWhenNotUnlocked;
    ObjectsToActivateDeactivate objectsAfterUnlocked;
    ItemPrice price;      ///< of getting here
    float foodPrice = 0;  ///< Lp for one, before the factors that customers pay
};

struct FoodMachineContainer {
    RECORD(FoodMachineContainer);
    FoodMachineTypeEnum typeEnum = FoodMachineTypeEnum::Qamua;
    std::string descStringID;       ///< text key
    int levelRequiredToUnlock = 0;  ///< the player's
    int indexInUi = 0;              ///< on the upgrade screen
    int defaultTier = -1;           ///< in a new game
    int currTier = -1;              ///< from 0; -1: locked
    std::vector<FoodMachineUpgradeTier> upgradeTiers;

    bool IsUnlocked() const { return currTier >= 0 && currTier < int(upgradeTiers.size()); }
    bool IsMaxUpgraded() const { return currTier >= int(upgradeTiers.size()) - 1; }
    const FoodMachineUpgradeTier& CurrTier() const { return upgradeTiers.at(size_t(currTier)); }
    const FoodMachineUpgradeTier& NextTier() const { return upgradeTiers.at(size_t(currTier + 1)); }
    const Ref<FoodMachineScript>& CurrTierMachine() const { return CurrTier().foodMachine; }
    bool Has(const FoodMachineScript& machine) const;  ///< at any tier
    bool IsRusak() const;                              ///< broken
    void SetRusak();
    void ActivateAllMachines();
    void RefreshUnlockedObjects();
};

class FoodMachinesManager : public SceneInstance<FoodMachinesManager>, public ISaved {
    COMPONENT(FoodMachinesManager, SceneInstance);

  public:
    static constexpr float PATUNG_MAKANAN_DURATION_REDUCTION =
        0.5f;  ///< machines cook in this share of their time

    std::vector<FoodMachineContainer> foodMachineList;  ///< saved by position: only add at the end

    // --- for customers
    bool IsFoodUnlocked(const Asset<BuildSystem::BuildItem>& food) const;
    float GetFoodPrice(
        const Asset<BuildSystem::BuildItem>& food) const;  ///< Lp; 0 for food that isn't offered

    // --- for the machines
    float GetInteractDur(const FoodMachineScript& machine) const;        ///< seconds
    float GetMalfunctionChance(const FoodMachineScript& machine) const;  ///< percent

    // --- for the cook
    /// Somebody waits for food, or a machine works again.
    static void CallFoodStaffToServe();
    /// The machines that make what is still missing of an order, broken ones too.
    std::vector<Ref<FoodMachineScript>> GetStaffFoodMachineTargetList(
        const std::vector<CustomerFoodOrder>& foodToOrder,
        const std::vector<Asset<BuildSystem::BuildItem>>& servableFood) const;

    /// The machine that stands there now: it may have been upgraded meanwhile.
    Ref<FoodMachineScript> Present(const Ref<FoodMachineScript>& machine) const;

    // --- for the upgrade screen. True when it was bought.
    bool UnlockFoodMachine(FoodMachineTypeEnum type);
    bool UpgradeFoodMachine(FoodMachineTypeEnum type);
    bool IsAllMachinesUpgraded() const;

    void Load(const std::vector<FoodMachineSaveData>& saveData);
    std::vector<FoodMachineSaveData> Save() const;

    SaveTurn Turn() const override { return SaveTurn::Kitchen; }
    void LoadFrom(OfflineDataManager& hub) override;
    void SaveTo(OfflineDataManager& hub) override;

  protected:
    void OnCreated() override;

  private:
    const FoodMachineUpgradeTier* TierOf(const FoodMachineScript& machine) const;
    FoodMachineContainer* FindMachine(FoodMachineTypeEnum type);
};
