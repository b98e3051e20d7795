/*
 * Draws one row from the achievement that Set stored and the progress that AchievementManager
 * reports. Set draws nothing, so RefreshObjective must follow it; a successful claim raises
 * OnClaimAchievement so that a listener can redraw.
 */
#include "world/achievements/UIAchievementObjective.h"

#include <fmt/core.h>

#include "ui/GameUIScreensManager.h"
#include "world/achievements/AchievementManager.h"

DESCRIBE(UIAchievementObjective) {
    FIELDS(sliderFillImage, sliderText, iconReward, textReward, claimButton, claimedButton, OnClaimAchievement);
    OPERATIONS(OnClaimClickButton);
}

void UIAchievementObjective::RefreshObjective() {
    Ref<AchievementManager> achievements = AchievementManager::Instance();
    const bool isComplete = achievements->IsComplete(data), isClaimed = achievements->IsClaimed(data);
    int progress = achievements->GetCurrAchievementProgress(EnumName(data.achievementID)), needed = data.achievementMax;
    // Hidden progress reads 0/1 until completion and 1/1 afterwards, whatever achievementMax is.
    if (data.hideProgress) {
        progress = isComplete ? 1 : 0;
        needed = 1;
    }
    // The floor of 1 avoids a division by zero; 3 of 12 fills 0.25.
    sliderFillImage->SetFillAmount(float(progress) / float(std::max(1, needed)));
    sliderText->text = fmt::format("{}/{}", progress, needed);
    if (!data.rewards.empty()) {
        iconReward->sprite = data.rewards.front().spriteImg();
        textReward->text = data.rewards.front().nameFinal();
    }
    claimButton->SetActive(isComplete && !isClaimed);
    claimedButton->SetActive(isClaimed);
}

void UIAchievementObjective::OnClaimClickButton() {
    // A refused claim ends here, so no rewards are shown and no listener is told.
    if (!AchievementManager::Instance()->Claim(data)) return;
    GameUIScreensManager::Instance()->OpenRewardScreen(data.rewards);
    OnClaimAchievement();
}
