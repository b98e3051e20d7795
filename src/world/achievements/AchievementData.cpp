#include "world/achievements/AchievementData.h"

DESCRIBE(AchievementData) {
    FIELDS(achievementID, group, achievementMax, rewards, isHidden, showHiddenWhenComplete, hideProgress);
}
