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
    hub->onProgressReplaced.Add(this, &AchievementManager::ForgetLoad);
    // Made in the middle of a game, it missed the push; the next save would forget all progress.
    if (GameManager::HasInstance() && GameManager::Instance()->isFinishLoading) Load(hub->achievementDataList);
}

SaveAchievementData* AchievementManager::Find(const std::string& id) {
    auto found = std::find_if(saveAchievementData.begin(), saveAchievementData.end(),
                              [&](const SaveAchievementData& one) { return one.id == id; });
    return found == saveAchievementData.end() ? nullptr : &*found;
}

void AchievementManager::AddAchievementProgress(AchievementGroup group, int counter) {
    for (const Asset<AchievementData>& achievement : listAchievementData) {
        if (achievement->group != group) continue;
        std::string id = EnumName(achievement->achievementID);
        SaveAchievementData* record = Find(id);
        if (!record || record->progress >= achievement->achievementMax) continue;
        record->progress += counter;
        if (record->progress >= achievement->achievementMax) SteamAchievementManager::Instance()->CompleteAchievement(id);
    }
}

int AchievementManager::GetCurrAchievementProgress(const std::string& id) const {
    const SaveAchievementData* record = const_cast<AchievementManager*>(this)->Find(id);
    return record ? record->progress : 0;
}

void AchievementManager::Load(const std::vector<SaveAchievementData>& data) {
    if (std::exchange(_isLoad, true)) return;
    saveAchievementData.clear();
    for (const Asset<AchievementData>& achievement : listAchievementData) {
        saveAchievementData.push_back({EnumName(achievement->achievementID)});
    }
    for (const SaveAchievementData& saved : data) {
        if (SaveAchievementData* record = Find(saved.id)) *record = saved;
    }
}
