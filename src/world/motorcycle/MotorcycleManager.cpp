/*
 * Holds the tier and fuel of each motorcycle in motorcycleList and looks after the single one that
 * stands in the world. Buying and upgrading check everything first, take the money next, and only
 * then change the record and save. While a motorcycle is out, its controller has the current fuel,
 * so KeepFuel copies it back to the list before a save or a replacement. Spawning finishes later
 * in a callback, and isLoadingSpawn turns away further requests until then.
 */
#include "world/motorcycle/MotorcycleManager.h"

#include "core/GameManager.h"
#include "core/sound/AudioManager.h"
#include "engine/Log.h"
#include "persistence/OfflineDataManager.h"
#include "platform/Analytics.h"
#include "quests/TierDeeds.h"
#include "world/motorcycle/MotorcycleControllerScript.h"

DESCRIBE(MotorcycleManager) {
    FIELDS(motorcycleList, spawnedMotorcycleParent, tokoMotorSpawnPos, garasiSpawnPos, OnSpawnMotorDone);
    OPERATIONS(UnlockForFree, ReportDeeds, SpawnAtHome, ForceInteractPlayerInsideMotor, ForceInteractPlayerOutsideMotor);
}

// Gives the first entry with this id. The pointer goes into motorcycleList, so it holds only until
// that list is changed.
MotorcycleContainer* MotorcycleManager::Find(const std::string& nameID) {
    for (MotorcycleContainer& motor : motorcycleList) {
        if (motor.motorcycleNameID == nameID) return &motor;
    }
    return nullptr;
}

int MotorcycleManager::GetMotorCurrTier(const std::string& nameID) const {
    // The cast lets a const getter share Find, and nothing is written through the result.
    const MotorcycleContainer* motor = const_cast<MotorcycleManager*>(this)->Find(nameID);
    return motor ? motor->currTier : -1;
}

std::vector<MotorcycleContainer*> MotorcycleManager::GetMotorShowOnUnlockUIList() {
    std::vector<MotorcycleContainer*> found;
    for (MotorcycleContainer& motor : motorcycleList) {
        if (motor.showOnMotorUnlockUI) found.push_back(&motor);
    }
    return found;
}

std::vector<MotorcycleContainer*> MotorcycleManager::GetUnlockedMotorList() {
    std::vector<MotorcycleContainer*> found;
    for (MotorcycleContainer& motor : motorcycleList) {
        if (motor.IsOwned()) found.push_back(&motor);
    }
    return found;
}

bool MotorcycleManager::UnlockMotor(const std::string& nameID, bool bypassPriceChecking) {
    MotorcycleContainer* motor = Find(nameID);
    // front() below needs at least one tier, so an empty list is refused here. Gifts must pass
    // IsReadyToUnlock too; they skip only the price.
    if (!motor || motor->IsOwned() || motor->upgradeTiers.empty() || !motor->IsReadyToUnlock()) return false;
    const MotorcycleUpgradeTier& first = motor->upgradeTiers.front();
    if (!bypassPriceChecking) {
        // Payment is the last thing that can fail, so a refused unlock costs nothing.
        if (!GameManager::Instance()->ReduceCurrency(first.price, true, true)) return false;
        AudioManager::Instance()->PlaySFX("Buy");
    }
    // Tier 0 is the first owned one, and it comes with a full tank of that tier.
    motor->currTier = 0;
    motor->currFuel = first.maxFuelCapacity;
    Analytics::Get().DesignEvent(fmt::format("Motorcycle:{}:Unlock", nameID));
    OfflineDataManager::Instance()->SaveAllData();
    return true;
}

void MotorcycleManager::ReportDeeds() {
    // Goes through the whole list, so motorcycles that aren't owned are reported as well, with
    // their tier of -1.
    for (const MotorcycleContainer& motor : motorcycleList) ReportTierDeeds(motor.upgradeTiers, motor.currTier);
}

bool MotorcycleManager::UpgradeMotor(const std::string& nameID) {
    MotorcycleContainer* motor = Find(nameID);
    if (!motor || !motor->IsOwned() || !motor->GetNextTierStats()) return false;
    // The price has to be read before currTier goes up, as the next tier is counted from it.
    if (!GameManager::Instance()->ReduceCurrency(motor->GetNextTierStats()->price, true, true)) return false;
    ++motor->currTier;
    // Reads the current tier, so it must follow the increment. From here on the steps see the new
    // tier, and the save comes last to include it.
    RefreshSpawnedMotor(*motor);
    AudioManager::Instance()->PlaySFX("Buy");
    Analytics::Get().DesignEvent(fmt::format("Motorcycle:{}:Upgrade:Tier-{}", nameID, motor->currTier));
    ReportDeeds();
    OfflineDataManager::Instance()->SaveAllData();
    return true;
}

void MotorcycleManager::RefreshSpawnedMotor(const MotorcycleContainer& motor) {
    // An upgrade may concern a motorcycle that isn't the one outside; then only its record
    // changes.
    if (!IsMotorSpawned(motor)) return;
    currSpawnedMotorcycleObject->SetStat(motor.GetCurrTierStats());
    currSpawnedMotorcycleObject->RefreshVisual(motor.currTier);
}

const std::string& MotorcycleManager::SpawnedMotorID() const {
    // The id counts only while the object exists. The static string outlives the call, so that a
    // reference to it can be returned.
    static const std::string none;
    return currSpawnedMotorcycleObject ? spawnedID : none;
}

void MotorcycleManager::KeepFuel() {
    MotorcycleContainer* motor = Find(SpawnedMotorID());
    if (motor) motor->currFuel = currSpawnedMotorcycleObject->currFuel;
}

void MotorcycleManager::SpawnMotor(const std::string& nameID, bool spawnInRumah, const Ref<Object>& customSpawnPos,
                                   std::function<void()> onDone) {
    MotorcycleContainer* motor = Find(nameID);
    // A request during loading is dropped, not queued, and its onDone never runs.
    if (isLoadingSpawn || !motor || !motor->IsOwned()) return;
    // Must come before the despawn, because the fuel is read from the object that is about to go.
    KeepFuel();
    if (currSpawnedMotorcycleObject) currSpawnedMotorcycleObject->DespawnMotor();
    currSpawnedMotorcycleObject = nullptr;
    spawnedID.clear();
    isLoadingSpawn = true;
    // A custom place wins over both others; spawnInRumah matters only without one.
    Ref<Object> place = customSpawnPos ? customSpawnPos : spawnInRumah ? garasiSpawnPos : tokoMotorSpawnPos;
    Assets::LoadLater<Template>(motor->motorcycleTemplate.Path(), this, [this, nameID, place, onDone](std::shared_ptr<Template> model) {
        // Cleared before the checks, so that a failed load doesn't block later spawns.
        isLoadingSpawn = false;
        // Looked up again by id, as the pointer from before the load may no longer fit the list.
        MotorcycleContainer* loaded = Find(nameID);
        // On failure the former motorcycle is already gone, so none is out, and neither onDone nor
        // the event runs.
        if (!model || !place || !loaded) {
            log::Error("The motorcycle {} can't be had", nameID);
            return;
        }
        Ref<Object> made = TheWorld().Copy(Asset<Template>(model), place->Position(), place->Rotation(), spawnedMotorcycleParent);
        currSpawnedMotorcycleObject = made->Get<MotorcycleControllerScript>();
        spawnedID = nameID;
        currSpawnedMotorcycleObject->Spawned();
        // Works only once the object and spawnedID are both set, since it asks IsMotorSpawned.
        RefreshSpawnedMotor(*loaded);
        // The record may hold more than the tank takes: 12 recorded with a maxFuel of 10 gives 10.
        currSpawnedMotorcycleObject->currFuel = std::min(loaded->currFuel, currSpawnedMotorcycleObject->maxFuel);
        if (onDone) onDone();
        OnSpawnMotorDone();
    });
}

bool MotorcycleManager::IsPlayerInMotor() const {
    return currSpawnedMotorcycleObject && currSpawnedMotorcycleObject->IsPlayerInMotor();
}

void MotorcycleManager::ForceInteractPlayerInsideMotor() {
    // Interacted serves for getting on as well as off, so the check on the rider decides which of
    // them happens.
    if (currSpawnedMotorcycleObject && !IsPlayerInMotor()) currSpawnedMotorcycleObject->Interacted();
}

/// It doesn't roll on into those who wait there.
void MotorcycleManager::ForceInteractPlayerOutsideMotor() {
    if (!IsPlayerInMotor()) return;
    // Makes Acceleration brake towards a standstill whatever the throttle says.
    currSpawnedMotorcycleObject->stops = true;
    currSpawnedMotorcycleObject->Interacted();
}

std::vector<MotorcycleSaveData> MotorcycleManager::Save() {
    KeepFuel();
    std::vector<MotorcycleSaveData> records;
    for (const MotorcycleContainer& motor : motorcycleList) {
        records.push_back({motor.motorcycleNameID, motor.currTier, motor.currFuel});
    }
    return records;
}

void MotorcycleManager::Load(const std::vector<MotorcycleSaveData>& saveData) {
    for (MotorcycleContainer& motor : motorcycleList) {
        // The default stands when the save has no record of this motorcycle; with several records
        // the last one counts.
        motor.currTier = motor.defaultTier;
        for (const MotorcycleSaveData& saved : saveData) {
            if (saved.motorID != motor.motorcycleNameID) continue;
            // Tiers may have been removed since the save: with three of them, a saved 5 becomes 2.
            // Without any, both limits are -1, which is not owned.
            motor.currTier = std::clamp(saved.currTier, -1, int(motor.upgradeTiers.size()) - 1);
            // Only the lower end is limited here; SpawnMotor applies the upper one.
            motor.currFuel = std::max(saved.currFuel, 0.f);
        }
    }
}

void MotorcycleManager::LoadFrom(OfflineDataManager& hub) { Load(hub.motorSaveDataList); }
void MotorcycleManager::SaveTo(OfflineDataManager& hub) { hub.motorSaveDataList = Save(); }
