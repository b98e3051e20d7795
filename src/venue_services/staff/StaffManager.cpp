/*
 * Keeps the list of who is hired, and carries it between the save and the staff in the scene.
 * Staff join through UnlockStaff, called from outside or by HireEarned once their quest is
 * claimed. Loading first fills in the saved values, then starts the staff, and only then hires
 * those who were earned but not yet marked. Hiring and dismissing save at once, and a full team
 * counts towards an achievement.
 */
#include "venue_services/staff/StaffManager.h"

#include <algorithm>

#include "core/LevelXPManager.h"
#include "core/language/LanguageLibraryManager.h"
#include "persistence/OfflineDataManager.h"
#include "quests/QuestManager.h"
#include "ui/PopupTextManager.h"
#include "world/achievements/AchievementManager.h"

DESCRIBE(StaffContainer) {
    FIELDS(staffType, staffNPC, isUnlocked, lockedDescStringID, questIDToUnlock);
}
DESCRIBE(StaffManager) {
    FIELDS(staffList);
}

bool StaffManager::IsStaffUnlocked(StaffTypeEnum staffType) const {
    auto found = std::find_if(staffList.begin(), staffList.end(),
                              [&](const auto& staff) { return staff.staffType == staffType; });
    // A type that isn't in the list counts as not hired.
    return found != staffList.end() && found->isUnlocked;
}

void StaffManager::UnlockStaff(StaffTypeEnum staffType, bool resetStaffDuration) {
    for (StaffContainer& staff : staffList) {
        // Hiring somebody twice does nothing: no second message, no extra save.
        if (staff.staffType != staffType || staff.isUnlocked) continue;
        staff.isUnlocked = true;
        staff.staffNPC->UnlockStaff(resetStaffDuration);
        if (const Asset<NPCIconData>& who = staff.staffNPC->npcIcon) {
            PopupTextManager::Instance()->topPopup->AddNotify(
                "staff-hired", "", true, who->iconNPC, 3,
                {{"{name}", LanguageLibraryManager::GetText(who->nameStringID)}});
        }
        // SaveStaff reads the flag and the remaining time, so both are set before this.
        OfflineDataManager::Instance()->SaveAllData();
        CheckAchievementUnlockAllStaff();
    }
}

void StaffManager::LockStaff(StaffTypeEnum staffType) {
    for (StaffContainer& staff : staffList) {
        if (staff.staffType != staffType || !staff.isUnlocked) continue;
        // The paid time is left alone; a later UnlockStaff without a reset goes on with it.
        staff.isUnlocked = false;
        staff.staffNPC->object()->SetActive(false);
        OfflineDataManager::Instance()->SaveAllData();
    }
}

void StaffManager::LoadStaff(const std::vector<StaffSaveData>& saveData) {
    for (const StaffSaveData& saved : saveData) {
        auto staff = std::find_if(staffList.begin(), staffList.end(),
                                  [&](const auto& one) { return int(one.staffType) == saved.staffID; });
        // A saved id without a matching entry is skipped. Staff the save doesn't mention keep the
        // values they already have.
        if (staff == staffList.end()) continue;
        staff->isUnlocked = saved.isUnlocked;
        staff->staffNPC->staffRemainingDur =
            std::clamp(saved.remainingDur, 0.f, LanoraStaffBaseClass::STAFF_MAXIMUM_DURATION);
    }
    // Needs the times set above, because Init chooses between idle and inactive by them.
    for (const StaffContainer& staff : staffList) staff.staffNPC->LoadStaff(staff.isUnlocked);
    // After the saved flags are in, or they would overwrite a new hire. It catches quests that
    // were claimed while the staff member was still saved as locked.
    HireEarned();
    CheckAchievementUnlockAllStaff();
}

void StaffManager::HireEarned() {
    for (const StaffContainer& staff : staffList) {
        if (!staff.isUnlocked && IsEarned(staff)) UnlockStaff(staff.staffType, true);
    }
}

bool StaffManager::IsEarned(const StaffContainer& staff) {
    // Somebody without a quest id is never hired this way.
    return !staff.questIDToUnlock.empty() && QuestManager::HasInstance() &&
           QuestManager::Instance()->IsCompletedQuestClaimed(staff.questIDToUnlock);
}

void StaffManager::OnStarted() {
    // Whichever quest was claimed, the whole list is checked again; those already hired are passed
    // over.
    if (QuestManager::HasInstance()) QuestManager::Instance()->OnQuestClaimed.Add(this, [this](std::string) { HireEarned(); });
}

std::vector<StaffSaveData> StaffManager::SaveStaff() const {
    std::vector<StaffSaveData> saved;
    for (const StaffContainer& staff : staffList) {
        // Stored by type, which LoadStaff searches for, so the list may be reordered without
        // mixing up the saves.
        saved.push_back({int(staff.staffType), staff.isUnlocked, staff.staffNPC->staffRemainingDur});
    }
    return saved;
}

void StaffManager::CheckAchievementUnlockAllStaff() const {
    // all_of is true for an empty list, so that case is ruled out first.
    if (staffList.empty() ||
        !std::all_of(staffList.begin(), staffList.end(), [](const auto& staff) { return staff.isUnlocked; }))
        return;
    AchievementManager::Instance()->AddAchievementProgress(AchievementGroup::UnlockStaff, 1);
}

void StaffManager::LoadFrom(OfflineDataManager& hub) { LoadStaff(hub.staffDataList); }

void StaffManager::SaveTo(OfflineDataManager& hub) { hub.staffDataList = SaveStaff(); }
