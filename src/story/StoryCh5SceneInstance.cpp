#include "story/StoryCh5SceneInstance.h"

#include "world/achievements/AchievementManager.h"

DESCRIBE(StoryCh5SceneInstance) { OPERATIONS(SetAchievement, PlayerKetangkepQ11); }

void StoryCh5SceneInstance::SetAchievement() {
    AchievementManager::Instance()->AddAchievementProgress(AchievementGroup::Chapter5, 1);
}

void StoryCh5SceneInstance::PlayerKetangkepQ11() { Retry("Story5-11"); }
