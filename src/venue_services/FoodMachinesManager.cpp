/*
 * Holds the tier of each kitchen machine and makes the scene match it. Loading and buying change
 * currTier, then RefreshUnlockedObjects shows that tier's object and hides the others. Cook time,
 * break chance and food price are read from the present tier of an unlocked machine. A purchase
 * runs its checks, takes the money, changes the tier and refreshes the scene, and only then saves.
 * The cook is called when there may be work and asks here which machines can do it.
 */
#include "venue_services/FoodMachinesManager.h"

#include <algorithm>

#include "core/LevelXPManager.h"
#include "items/UpgradePrice.h"
#include "persistence/OfflineDataManager.h"
#include "platform/Analytics.h"
#include "venue_services/FoodMachineScript.h"
#include "venue_services/LanoraUpgradeManager.h"
#include "venue_services/staff/StaffFood.h"
#include "venue_services/staff/StaffManager.h"

DESCRIBE(FoodMachineUpgradeTier) {
    FIELDS(foodMachine, malfunctionChance, interactionDur, iconSprite, objectsToActivateWhenNotUnlocked,
           objectsAfterUnlocked, price, foodPrice);
}
DESCRIBE(FoodMachineContainer) {
    FIELDS(typeEnum, descStringID, levelRequiredToUnlock, indexInUi, defaultTier, upgradeTiers);
}
DESCRIBE(FoodMachinesManager) {
    FIELDS(foodMachineList);
}

// --- one machine

bool FoodMachineContainer::Has(const FoodMachineScript& machine) const {
    // Compares the object itself, so a machine of a tier already left behind still belongs to its
    // container.
    return std::any_of(upgradeTiers.begin(), upgradeTiers.end(),
                       [&](const FoodMachineUpgradeTier& tier) { return tier.foodMachine == &machine; });
}

bool FoodMachineContainer::IsRusak() const {
    // The check must come first: a locked machine has tier -1, and CurrTier would throw on it.
    return IsUnlocked() && CurrTierMachine()->IsRusak();
}

void FoodMachineContainer::SetRusak() {
    if (IsUnlocked()) CurrTierMachine()->SetRusak();
}

// Leaves the objects of all tiers showing, so RefreshUnlockedObjects has to follow.
void FoodMachineContainer::ActivateAllMachines() {
    for (const FoodMachineUpgradeTier& tier : upgradeTiers) tier.foodMachine->object()->SetActive(true);
}

void FoodMachineContainer::RefreshUnlockedObjects() {
    // All go off before one goes on, so an object shared by two tiers ends up on if either is the
    // present one.
    for (const FoodMachineUpgradeTier& tier : upgradeTiers) tier.foodMachine->object()->SetActive(false);
    for (int i = 0; i < int(upgradeTiers.size()); ++i) {
        const FoodMachineUpgradeTier& tier = upgradeTiers[size_t(i)];
        if (i == currTier) tier.foodMachine->object()->SetActive(true);
        // With three tiers and currTier 1, the unlocked objects of tiers 0 and 1 are on, and only
        // tier 2 shows its not-unlocked ones. At -1 every tier counts as not unlocked and no
        // machine shows.
        tier.objectsAfterUnlocked.ActivateDeactivateObjects(i <= currTier);
        for (const Ref<Object>& object : tier.objectsToActivateWhenNotUnlocked) {
            if (object) object->SetActive(currTier < i);
        }
    }
}

// --- the kitchen

void FoodMachinesManager::OnCreated() {
    SceneInstance::OnCreated();
    for (FoodMachineContainer& machine : foodMachineList) machine.currTier = machine.defaultTier;
}

void FoodMachinesManager::Load(const std::vector<FoodMachineSaveData>& saveData) {
    for (size_t i = 0; i < foodMachineList.size(); ++i) {
        FoodMachineContainer& machine = foodMachineList[i];
        machine.ActivateAllMachines();  // each sets itself up before one may break
        // Matched by position; the type in the save isn't looked at. A machine beyond the end of
        // the save starts at its default tier.
        const FoodMachineSaveData* saved = i < saveData.size() ? &saveData[i] : nullptr;
        // Keeps the tier within the list: with three tiers a saved 5 becomes 2, and anything below
        // -1 becomes locked.
        machine.currTier = std::clamp(saved ? saved->currTier : machine.defaultTier, -1,
                                      int(machine.upgradeTiers.size()) - 1);
        machine.RefreshUnlockedObjects();
        // Waits until the tier is settled, because SetRusak goes to the machine of the present
        // tier. For a locked machine it does nothing.
        if (saved && saved->isRusak) machine.SetRusak();
    }
}

std::vector<FoodMachineSaveData> FoodMachinesManager::Save() const {
    std::vector<FoodMachineSaveData> saved;
    for (const FoodMachineContainer& machine : foodMachineList) {
        // A dish in the making and the count of uses are not part of the save.
        saved.push_back({int(machine.typeEnum), machine.currTier, machine.IsRusak()});
    }
    return saved;
}

// Finds the container by any of its tiers but returns the present one, so a machine that was
// replaced gets the values of its successor. Null when its container is locked or unknown.
const FoodMachineUpgradeTier* FoodMachinesManager::TierOf(const FoodMachineScript& machine) const {
    auto found =
        std::find_if(foodMachineList.begin(), foodMachineList.end(),
                     [&](const FoodMachineContainer& one) { return one.IsUnlocked() && one.Has(machine); });
    return found == foodMachineList.end() ? nullptr : &found->CurrTier();
}

float FoodMachinesManager::GetInteractDur(const FoodMachineScript& machine) const {
    const FoodMachineUpgradeTier* tier = TierOf(machine);
    // An interactionDur of 10 gives 5 seconds.
    return tier ? tier->interactionDur * PATUNG_MAKANAN_DURATION_REDUCTION : 0;
}

float FoodMachinesManager::GetMalfunctionChance(const FoodMachineScript& machine) const {
    const FoodMachineUpgradeTier* tier = TierOf(machine);
    return tier ? tier->malfunctionChance : 0;
}

bool FoodMachinesManager::IsFoodUnlocked(const Asset<BuildSystem::BuildItem>& food) const {
    return std::any_of(
        foodMachineList.begin(), foodMachineList.end(), [&](const FoodMachineContainer& machine) {
            return machine.IsUnlocked() &&
                   std::any_of(machine.upgradeTiers.begin(), machine.upgradeTiers.end(),
                               [&](const auto& tier) { return tier.foodMachine->Makes(food); });
        });
}

float FoodMachinesManager::GetFoodPrice(const Asset<BuildSystem::BuildItem>& food) const {
    // If several machines make the same food, the first in the list sets the price.
    for (const FoodMachineContainer& machine : foodMachineList) {
        if (machine.IsUnlocked() && machine.CurrTierMachine()->Makes(food))
            return machine.CurrTier().foodPrice;
    }
    return 0;
}

// --- the cook

void FoodMachinesManager::CallFoodStaffToServe() {
    // Does nothing without staff or while the cook isn't unlocked, so callers needn't check.
    if (!StaffManager::HasInstance()) return;
    Ref<StaffFood> cook = StaffManager::Instance()->GetUnlockedStaff<StaffFood>(StaffTypeEnum::Masak);
    if (cook) cook->CheckAndStartServeCustomer();
}

// A machine is wanted when one and the same line of the order is being ordered, isn't served yet,
// is made by the machine's present tier and is among the servable food. It is listed once, however
// many lines need it, in the order of the kitchen's list.
std::vector<Ref<FoodMachineScript>> FoodMachinesManager::GetStaffFoodMachineTargetList(
    const std::vector<CustomerFoodOrder>& foodToOrder,
    const std::vector<Asset<BuildSystem::BuildItem>>& servableFood) const {
    auto isServable = [&](const CustomerFoodOrder& line) {
        return std::any_of(servableFood.begin(), servableFood.end(),
                           [&](const auto& food) { return food->itemID == line.FoodID(); });
    };
    std::vector<Ref<FoodMachineScript>> machines;
    for (const FoodMachineContainer& machine : foodMachineList) {
        if (!machine.IsUnlocked()) continue;
        bool isNeeded =
            std::any_of(foodToOrder.begin(), foodToOrder.end(), [&](const CustomerFoodOrder& line) {
                return line.isOrdering && !line.IsServed() &&
                       machine.CurrTierMachine()->Makes(line.buildItem) && isServable(line);
            });
        if (isNeeded) machines.push_back(machine.CurrTierMachine());
    }
    return machines;
}

// Turns a machine kept from before an upgrade into the one that replaced it. Null, or a machine of
// no unlocked container, comes back unchanged.
Ref<FoodMachineScript> FoodMachinesManager::Present(const Ref<FoodMachineScript>& machine) const {
    for (const FoodMachineContainer& container : foodMachineList) {
        if (machine && container.IsUnlocked() && container.Has(*machine)) return container.CurrTierMachine();
    }
    return machine;
}

// --- buying

FoodMachineContainer* FoodMachinesManager::FindMachine(FoodMachineTypeEnum type) {
    // Searches from the back, so of two entries with the same type the last is found. The pointer
    // leads into the list and holds only as long as the list isn't resized.
    auto found = std::find_if(foodMachineList.rbegin(), foodMachineList.rend(),
                              [&](const FoodMachineContainer& machine) { return machine.typeEnum == type; });
    return found == foodMachineList.rend() ? nullptr : &*found;
}

bool FoodMachinesManager::UnlockFoodMachine(FoodMachineTypeEnum type) {
    FoodMachineContainer* machine = FindMachine(type);
    // Only a locked machine can be unlocked. NextTier is then index -1 + 1 = 0, which needs at
    // least one tier to exist.
    if (!machine || machine->currTier != -1 || machine->upgradeTiers.empty()) return false;
    if (!LevelXPManager::Instance()->IsRequiredLevelMet(machine->levelRequiredToUnlock)) return false;
    // Last of the checks, so that no money is taken for a purchase that is then refused.
    if (!PayForUpgrade(machine->NextTier().price)) return false;
    machine->currTier = 0;
    machine->RefreshUnlockedObjects();
    Analytics::Get().DesignEvent(fmt::format("Machine:{}:Unlock", EnumName(type)));
    OfflineDataManager::Instance()->SaveAllData();
    return true;
}

bool FoodMachinesManager::UpgradeFoodMachine(FoodMachineTypeEnum type) {
    FoodMachineContainer* machine = FindMachine(type);
    if (!machine || !machine->IsUnlocked() || machine->IsMaxUpgraded()) return false;
    if (!PayForUpgrade(machine->NextTier().price)) return false;
    // Kept before ForceFinish, which clears it through BecomeIdle.
    Ref<StaffFood> cook = machine->CurrTierMachine()->FoodStaffInteracting();
    // Must run before the tier goes up, while CurrTierMachine is still the old machine; its dish
    // is dropped.
    machine->CurrTierMachine()->ForceFinish();
    ++machine->currTier;
    machine->RefreshUnlockedObjects();
    // Told only after the new machine shows, so that a cook who looks for a machine again finds
    // that one.
    if (cook) cook->CustLeaveQueueListener();
    Analytics::Get().DesignEvent(
        fmt::format("Machine:{}:Upgrade:Tier-{}", EnumName(type), machine->currTier));
    OfflineDataManager::Instance()->SaveAllData();
    LanoraUpgradeManager::CheckAchievementUpgradeLanora();
    return true;
}

bool FoodMachinesManager::IsAllMachinesUpgraded() const {
    // A locked machine that has tiers counts as not upgraded: -1 is below even a last tier of 0.
    return std::all_of(foodMachineList.begin(), foodMachineList.end(),
                       [](const FoodMachineContainer& machine) { return machine.IsMaxUpgraded(); });
}

void FoodMachinesManager::LoadFrom(OfflineDataManager& hub) { Load(hub.foodMachinesDataList); }

void FoodMachinesManager::SaveTo(OfflineDataManager& hub) { hub.foodMachinesDataList = Save(); }
