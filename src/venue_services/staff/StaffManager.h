// Who works in the venue.
#pragma once

#include "core/SceneInstance.h"
#include "core/language/TextKey.h"
#include "persistence/ISaved.h"
#include "venue_services/LanoraUpgradeManager.h"
#include "venue_services/staff/LanoraStaffBaseClass.h"

struct StaffSaveData;

/// Guard, electrician, cook, ghost chaser, cleaning robot, clerk of the game shop. The numbers are saved.
ENUM(StaffTypeEnum, Satpam = 0, Listrik = 1, Masak = 2, GhostSecurity = 3, Cleaner = 4, GameShop = 5);

struct StaffContainer {
    RECORD(StaffContainer);
    StaffTypeEnum staffType = StaffTypeEnum::Satpam;
    Ref<LanoraStaffBaseClass> staffNPC;
    bool isUnlocked = false;
    TextKey lockedDescStringID;  ///< how to hire them
    std::string questIDToUnlock;  ///< they come when it is rewarded
};

class StaffManager : public SceneInstance<StaffManager>, public ISaved {
    COMPONENT(StaffManager, SceneInstance);

  public:
    std::vector<StaffContainer> staffList;

    bool IsStaffUnlocked(StaffTypeEnum staffType) const;
    /// Hired or not; absent when there is nobody of that type and class.
    template <class T>
    Ref<T> GetStaff(StaffTypeEnum staffType) const {
        for (const StaffContainer& staff : staffList) {
            if (staff.staffType != staffType) continue;
            if (Ref<T> found = staff.staffNPC.As<T>()) return found;
        }
        return {};
    }
    template <class T>
    Ref<T> GetUnlockedStaff(StaffTypeEnum staffType) const {
        return IsStaffUnlocked(staffType) ? GetStaff<T>(staffType) : Ref<T>();
    }
    void UnlockStaff(StaffTypeEnum staffType, bool resetStaffDuration);
    void LockStaff(StaffTypeEnum staffType);

    void LoadStaff(const std::vector<StaffSaveData>& saveData);
    std::vector<StaffSaveData> SaveStaff() const;

    SaveTurn Turn() const override { return SaveTurn::Staff; }
    void LoadFrom(OfflineDataManager& hub) override;
    void SaveTo(OfflineDataManager& hub) override;

  protected:
    void OnStarted() override;

  private:
    void HireEarned();  ///< everybody whom the player has earned meanwhile
    static bool IsEarned(const StaffContainer& staff);
    void CheckAchievementUnlockAllStaff() const;
};
