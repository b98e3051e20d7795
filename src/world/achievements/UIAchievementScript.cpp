/*
 * Sorts the achievements into groups and shows a card for each. The cards are made when the menu
 * is first enabled and then kept; later enablings redraw them and decide anew which are visible.
 * The eye button flips visibleAll and repeats that last decision.
 */
#include "world/achievements/UIAchievementScript.h"

#include <algorithm>

#include "ui/PopupTextManager.h"
#include "world/achievements/AchievementManager.h"
#include "world/achievements/UIAchievementCard.h"

DESCRIBE(UIAchievementScript) {
    FIELDS(cardTemplate, spawnParent, eyeOpen, eyeClose);
    OPERATIONS(OnEyeClickButton);
}

void UIAchievementScript::OpenMenu() {
    if (PopupTextManager::RefusesInTutorial()) return;
    OpenClosePopUp::OpenMenu();
}

void UIAchievementScript::OnEnabled() {
    if (cardList.empty()) Initialize();
    for (const Ref<UIAchievementCard>& card : cardList) card->RefreshCard();
    RefreshVisibleAchievement();
}

void UIAchievementScript::Initialize() {
    std::vector<std::vector<AchievementData>> groups;  // in the order in which they first appear
    for (const AchievementData& achievement : AchievementManager::Instance()->listAchievementData) {
        // front() is valid because a group is created with its first member. Achievements of
        // groups A, B, A give two cards: A with two rows, then B with one.
        auto group = std::ranges::find_if(groups, [&](const auto& one) { return one.front().group == achievement.group; });
        if (group == groups.end()) {
            groups.push_back({achievement});
        } else {
            group->push_back(achievement);
        }
    }
    for (const std::vector<AchievementData>& group : groups) {
        cardList.push_back(TheWorld().Copy(cardTemplate->object(), spawnParent)->Get<UIAchievementCard>());
        cardList.back()->SetUp(group);
    }
}

void UIAchievementScript::OnEyeClickButton() {
    visibleAll = !visibleAll;
    RefreshVisibleAchievement();
}

void UIAchievementScript::RefreshVisibleAchievement() {
    eyeOpen->SetActive(visibleAll);
    eyeClose->SetActive(!visibleAll);
    for (const Ref<UIAchievementCard>& card : cardList) {
        // A secret card stays hidden even with visibleAll set. A card claimed to the end while
        // visibleAll is false stays until this runs again, since claiming redraws the card but
        // does not come here.
        card->object()->SetActive(!card->IsSecret() && (visibleAll || !card->IsAllClaimed()));
    }
}
