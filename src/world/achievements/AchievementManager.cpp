/*
 * Counts progress towards achievements and hands out their rewards. The definitions in
 * listAchievementData and the records in saveAchievementData are joined by the name of the id.
 * Load creates the records; before that Find returns null, so progress isn't counted and nothing
 * can be claimed. LoadFrom and SaveTo exchange the records with the hub.
 */
#include "world/achievements/AchievementManager.h"

#include <algorithm>

#include "core/GameManager.h"
#include "core/SteamAchievementManager.h"
#include "persistence/OfflineDataManager.h"

DESCRIBE(AchievementManager) {
    FIELDS(listAchievementData);
}

void AchievementManager::InitializeAwake() {
    Ref<OfflineDataManager> hub = OfflineDataManager::Instance();
    // Load ignores repeated calls, so the flag has to be cleared when the progress is replaced, or
    // the new data would not be taken in.
    hub->onProgressReplaced.Add(this, &AchievementManager::ForgetLoad);
    // Made in the middle of a game, it missed the push; the next save would forget all progress.
    if (GameManager::HasInstance() && GameManager::Instance()->isFinishLoading) Load(hub->achievementDataList);
}

SaveAchievementData* AchievementManager::Find(const std::string& id) {
    auto found = std::find_if(saveAchievementData.begin(), saveAchievementData.end(),
                              [&](const SaveAchievementData& one) { return one.id == id; });
    // Points into the vector, so it must not be kept across a Load, which refills it.
    return found == saveAchievementData.end() ? nullptr : &*found;
}

void AchievementManager::AddAchievementProgress(AchievementGroup group, int counter) {
    for (const AchievementData& achievement : listAchievementData) {
        if (achievement.group != group) continue;
        std::string id = EnumName(achievement.achievementID);
        SaveAchievementData* record = Find(id);
        // A complete record is left alone, so Steam is told only at the step that reaches the
        // maximum. With a maximum of 10, 8 plus 5 is stored as 13 and reported; later calls skip
        // it.
        if (!record || record->progress >= achievement.achievementMax) continue;
        record->progress += counter;
        if (record->progress >= achievement.achievementMax) SteamAchievementManager::Instance()->CompleteAchievement(id);
    }
}

const SaveAchievementData* AchievementManager::Find(const std::string& id) const {
    // The cast only shares the search: the other Find changes nothing, and the result is const
    // again.
    return const_cast<AchievementManager*>(this)->Find(id);
}

int AchievementManager::GetCurrAchievementProgress(const std::string& id) const {
    const SaveAchievementData* record = Find(id);
    return record ? record->progress : 0;
}

bool AchievementManager::IsComplete(const AchievementData& achievement) const {
    return GetCurrAchievementProgress(EnumName(achievement.achievementID)) >= achievement.achievementMax;
}

bool AchievementManager::IsClaimed(const AchievementData& achievement) const {
    const SaveAchievementData* record = Find(EnumName(achievement.achievementID));
    return record && record->claimed;
}

bool AchievementManager::Claim(const AchievementData& achievement) {
    SaveAchievementData* record = Find(EnumName(achievement.achievementID));
    if (!record || record->claimed || !IsComplete(achievement)) return false;
    record->claimed = true;
    for (const RewardData& reward : achievement.rewards) reward.ReceiveReward(false);
    // Comes last, when the mark and the rewards are both in place.
    OfflineDataManager::Instance()->SaveAllData(true);
    return true;
}

void AchievementManager::Load(const std::vector<SaveAchievementData>& data) {
    // Sets the flag and tells in one step whether it was already set.
    if (std::exchange(_isLoad, true)) return;
    saveAchievementData.clear();
    for (const AchievementData& achievement : listAchievementData) {
        saveAchievementData.push_back({EnumName(achievement.achievementID)});
    }
    for (const SaveAchievementData& saved : data) {
        // Saved records overwrite the fresh ones. An achievement missing from the save keeps its
        // fresh record, and a saved id that is no longer defined is dropped.
        if (SaveAchievementData* record = Find(saved.id)) *record = saved;
    }
}

void AchievementManager::LoadFrom(OfflineDataManager& hub) { Load(hub.achievementDataList); }

void AchievementManager::SaveTo(OfflineDataManager& hub) {
    // Before a load the list here is empty and would wipe the hub's progress.
    if (IsLoaded()) hub.achievementDataList = Save();
}
