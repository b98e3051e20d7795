/*
 * Adds 1 to the progress of the Chapter2 achievement group, once per call of SetAchievement.
 */
#include "story/StoryCh2SceneInstance.h"

#include "world/achievements/AchievementManager.h"

DESCRIBE(StoryCh2SceneInstance) { OPERATIONS(SetAchievement); }

void StoryCh2SceneInstance::SetAchievement() {
    AchievementManager::Instance()->AddAchievementProgress(AchievementGroup::Chapter2, 1);
}
