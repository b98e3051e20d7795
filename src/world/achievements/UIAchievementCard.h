// All achievements of one group: what to do, and how often for which reward.
#pragma once

#include "engine/ui/Image.h"
#include "world/achievements/AchievementData.h"

class UIAchievementObjective;
class UITextLanguage;

class UIAchievementCard : public Component {
    COMPONENT(UIAchievementCard, Component);

  public:
    Ref<Image> icon;
    Ref<UITextLanguage> titleText, objectiveTitle;
    Ref<Object> objectivePanel;  ///< holds the rows
    Ref<UIAchievementObjective> objectiveTemplate;
    Ref<Image> trophy;           ///< where there is a single row; pale until it is complete
    Ref<Object> finishPanel;     ///< all is claimed
    std::vector<Paint> colorList;  ///< of the bars, from the first row on; the last one for all further rows

    void SetUp(const std::vector<AchievementData>& achievements);
    void RefreshCard();
    bool IsAllClaimed() const;
    /// Hidden from the player, at least until it is complete. The group's last achievement decides.
    bool IsSecret() const;

  private:
    std::vector<AchievementData> dataList;
    std::vector<Ref<UIAchievementObjective>> objectiveList;
};
