#pragma once

#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "world/achievements/AchievementData.h"

/// One achievement on its card: how far it is, what it gives, and the button that fetches that.
class UIAchievementObjective : public Component {
    COMPONENT(UIAchievementObjective, Component);

  public:
    Ref<Image> sliderFillImage;  ///< a bar's filled part
    Ref<Text> sliderText;
    Ref<Image> iconReward;       ///< of the first reward
    Ref<Text> textReward;
    Ref<Object> claimButton, claimedButton;  ///< while it is complete; afterwards

    Event<> OnClaimAchievement;

    void Set(const AchievementData& achievement) { data = achievement; }
    void RefreshObjective();
    void OnClaimClickButton();

  private:
    AchievementData data;
};
