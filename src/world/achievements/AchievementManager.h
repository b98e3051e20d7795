// Counts what the player does.
//
//     AchievementManager::Instance()->AddAchievementProgress(AchievementGroup::Billing, 1);
#pragma once

#include "core/Singleton.h"
#include "persistence/ISaved.h"
#include "world/achievements/AchievementData.h"

struct SaveAchievementData;

class AchievementManager : public Singleton<AchievementManager>, public ISaved {
    COMPONENT(AchievementManager, Singleton);

  public:
    std::vector<AchievementData> listAchievementData;  ///< in the order of the screen

    /// Of every achievement of the group that isn't complete. The caller sees to the save.
    void AddAchievementProgress(AchievementGroup group, int counter);
    int GetCurrAchievementProgress(const std::string& id) const;  ///< 0 when unknown

    bool IsComplete(const AchievementData& achievement) const;
    bool IsClaimed(const AchievementData& achievement) const;
    /// Gives the rewards and saves. Once, and only for a complete one.
    bool Claim(const AchievementData& achievement);

    /// The start-up push; counts once in a run.
    void Load(const std::vector<SaveAchievementData>& data);
    const std::vector<SaveAchievementData>& Save() const { return saveAchievementData; }
    bool IsLoaded() const { return _isLoad; }

    SaveTurn Turn() const override { return SaveTurn::Achievements; }
    void LoadFrom(OfflineDataManager& hub) override;
    void SaveTo(OfflineDataManager& hub) override;

  protected:
    void InitializeAwake() override;

  private:
    SaveAchievementData* Find(const std::string& id);
    const SaveAchievementData* Find(const std::string& id) const;
    void ForgetLoad() { _isLoad = false; }

    std::vector<SaveAchievementData> saveAchievementData;
    bool _isLoad = false;
};
