// Rewards that can be had only every so often. A cooldown runs in game time, and goes on after a reload.
//
//     if (cooldowns->IsCooldownDone("fridge")) cooldowns->StartCooldown("fridge"), Give();
#pragma once

#include "core/SingletonSceneSpecific.h"
#include "persistence/ISaved.h"

struct CooldownSaveData;

struct CooldownData {
    RECORD(CooldownData);
    std::string cooldownID;
    float cooldownDur = 0;  ///< seconds

    float timer = 0;        ///< seconds since it was started
    bool IsDone() const { return timer >= cooldownDur; }
};

class CooldownManager : public SingletonSceneSpecific<CooldownManager>, public ISaved {
    COMPONENT(CooldownManager, SingletonSceneSpecific);

  public:
    std::vector<CooldownData> cooldowns;

    bool IsCooldownDone(const std::string& cooldownID) const;  ///< never for an unknown one
    void StartCooldown(const std::string& cooldownID);
    float GetRemainingCooldown(const std::string& cooldownID) const;  ///< seconds; -1 for an unknown one

    /// The start-up push; counts once.
    void LoadCooldowns(const std::vector<CooldownSaveData>& saveData);
    std::vector<CooldownSaveData> SaveCooldowns() const;

    SaveTurn Turn() const override { return SaveTurn::Cooldowns; }
    void LoadFrom(OfflineDataManager& hub) override;
    void SaveTo(OfflineDataManager& hub) override;

  protected:
    void OnUpdate() override;

  private:
    int Find(const std::string& cooldownID) const;  ///< -1 when there is none
    bool hasLoaded = false;
};
