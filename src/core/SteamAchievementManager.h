// Where a platform's own achievements can be hooked in: told of every achievement that is completed.
#pragma once

#include "core/SingletonSceneSpecific.h"

class SteamAchievementManager : public SingletonSceneSpecific<SteamAchievementManager> {
    COMPONENT(SteamAchievementManager, SingletonSceneSpecific);

  public:
    /// `achievementName` is the achievement's id name. This platform has none of its own.
    void CompleteAchievement(std::string achievementName);
};
