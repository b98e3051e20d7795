/*
 * Takes the name of a completed achievement and does nothing with it.
 */
#include "core/SteamAchievementManager.h"

DESCRIBE(SteamAchievementManager) {
    OPERATIONS(CompleteAchievement);
}

void SteamAchievementManager::CompleteAchievement(std::string) {}
