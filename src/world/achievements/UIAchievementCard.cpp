/*
 * Builds one card for a group of achievements and keeps it in step with AchievementManager. SetUp
 * takes the group, which must not be empty, copies a row per achievement and ties each row's claim
 * event to RefreshCard. It draws no progress itself, so RefreshCard has to follow. Rows are
 * appended, so SetUp is meant for a fresh card.
 */
#include "world/achievements/UIAchievementCard.h"

#include <algorithm>

#include "core/language/UITextLanguage.h"
#include "world/achievements/AchievementManager.h"
#include "world/achievements/UIAchievementObjective.h"

DESCRIBE(UIAchievementCard) {
    FIELDS(icon, titleText, objectiveTitle, objectivePanel, objectiveTemplate, trophy, finishPanel, colorList);
}

void UIAchievementCard::SetUp(const std::vector<AchievementData>& achievements) {
    dataList = achievements;
    const AchievementData& first = dataList.front();
    icon->sprite = first.icon;
    titleText->SetStringID(EnumName(first.achievementID));
    objectiveTitle->SetStringID(first.AchievementDescriptionID());
    trophy->object()->SetActive(dataList.size() == 1);
    for (size_t i = 0; i < dataList.size(); ++i) {
        Ref<Object> row = TheWorld().Copy(objectiveTemplate->object(), objectivePanel);
        row->SetActive(true);
        objectiveList.push_back(row->Get<UIAchievementObjective>());
        // Rows beyond the list share its last colour: with 3 colours, rows 0, 1 and 2 take their
        // own and row 3 takes colour 2. The check for an empty list matters because size() - 1
        // would wrap around.
        if (!colorList.empty()) {
            Ref<Image> bar = objectiveList.back()->sliderFillImage;
            bar->color = colorList[std::min(i, colorList.size() - 1)];
            bar->bottomColor.reset();
        }
        objectiveList.back()->Set(dataList[i]);
        objectiveList.back()->OnClaimAchievement.Add(this, &UIAchievementCard::RefreshCard);
    }
}

void UIAchievementCard::RefreshCard() {
    for (const Ref<UIAchievementObjective>& row : objectiveList) row->RefreshObjective();
    trophy->color = Color(1, 1, 1, AchievementManager::Instance()->IsComplete(dataList.front()) ? 1 : 0.2f);
    finishPanel->SetActive(IsAllClaimed());
}

bool UIAchievementCard::IsAllClaimed() const {
    Ref<AchievementManager> achievements = AchievementManager::Instance();
    return std::ranges::all_of(dataList, [&](const AchievementData& one) { return achievements->IsClaimed(one); });
}

bool UIAchievementCard::IsSecret() const {
    const AchievementData& last = dataList.back();
    // Without showHiddenWhenComplete a hidden achievement stays secret even when it is complete.
    return last.isHidden && !(last.showHiddenWhenComplete && AchievementManager::Instance()->IsComplete(last));
}
