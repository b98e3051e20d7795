// The motorcycles of the town: which there are, which the player owns, how good and how full each is, and the one that
// stands in the world.
//
//     MotorcycleManager::Instance()->SpawnMotor("motor-default", true);
#pragma once

#include <functional>

#include "core/SceneInstance.h"
#include "persistence/ISaved.h"
#include "world/motorcycle/MotorcycleContainer.h"

class MotorcycleControllerScript;
struct MotorcycleSaveData;

class MotorcycleManager : public SceneInstance<MotorcycleManager>, public ISaved {
    COMPONENT(MotorcycleManager, SceneInstance);

  public:
    // --- settings
    std::vector<MotorcycleContainer> motorcycleList;  ///< in the order of the screens
    Ref<Object> spawnedMotorcycleParent;
    Ref<Object> tokoMotorSpawnPos, garasiSpawnPos;    ///< before the dealer's and at home

    Event<> OnSpawnMotorDone;

    // --- owning
    bool IsMotorUnlocked(const std::string& nameID) const { return GetMotorCurrTier(nameID) >= 0; }
    int GetMotorCurrTier(const std::string& nameID) const;  ///< -1: not owned, or unknown
    std::vector<MotorcycleContainer*> GetMotorShowOnUnlockUIList();
    std::vector<MotorcycleContainer*> GetUnlockedMotorList();
    MotorcycleContainer* Find(const std::string& nameID);

    /// False when it is owned, not yet on sale or too dear. bypassPriceChecking: a gift.
    bool UnlockMotor(const std::string& nameID, bool bypassPriceChecking);
    bool UpgradeMotor(const std::string& nameID);
    /// The mechanic waits for one that is good enough; also when it was bought before he asked.
    void ReportDeeds();
    void UnlockForFree(std::string nameID) { UnlockMotor(nameID, true); }  ///< for data

    // --- the one in the world
    /// In place of the one before. At customSpawnPos, else at home or at the dealer's. Done when onDone runs.
    void SpawnMotor(const std::string& nameID, bool spawnInRumah, const Ref<Object>& customSpawnPos = {},
                    std::function<void()> onDone = {});
    void SpawnAtHome(std::string nameID) { SpawnMotor(nameID, true); }  ///< for data
    bool IsMotorSpawned(const MotorcycleContainer& motor) const { return currSpawnedMotorcycleObject && spawnedID == motor.motorcycleNameID; }
    const Ref<MotorcycleControllerScript>& SpawnedMotor() const { return currSpawnedMotorcycleObject; }
    /// Empty when there is none.
    const std::string& SpawnedMotorID() const;
    bool IsPlayerInMotor() const;
    void ForceInteractPlayerInsideMotor();
    void ForceInteractPlayerOutsideMotor();

    std::vector<MotorcycleSaveData> Save();
    void Load(const std::vector<MotorcycleSaveData>& saveData);
    SaveTurn Turn() const override { return SaveTurn::Motorcycles; }
    void LoadFrom(OfflineDataManager& hub) override;
    void SaveTo(OfflineDataManager& hub) override;

  private:
    void KeepFuel();
    void RefreshSpawnedMotor(const MotorcycleContainer& motor);

    Ref<MotorcycleControllerScript> currSpawnedMotorcycleObject;
    std::string spawnedID;
    bool isLoadingSpawn = false;
};
