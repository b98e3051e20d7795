/*
 * Counts, shows and rewards achievements from a short list that replaces the game's own. Progress
 * is added by group, and the manager passes it on to the achievements of that group that are still
 * open. The screen then shows one card per group with a row per achievement, and claiming a row
 * leads through the reward screen. After a restart the list must be defined again before the saved
 * progress is read.
 */
#include "items/rewards/ClaimRewardScript.h"
#include "quests/QuestManager.h"
#include "ui/TabletWorld.h"
#include "world/achievements/AchievementManager.h"

namespace {

/// With achievements of its own.
class AchievementsTest : public TabletWorld {
  protected:
    // The list is in place before a test body runs or opens the screen.
    AchievementsTest() { Define(); }
    void Define() {
        using enum AchievementID;
        achievements = AchievementManager::Instance();
        // The order of the entries added here matters: the card and row numbers in the tests
        // follow from it.
        achievements->listAchievementData.clear();
        Add(achievementStain1, AchievementGroup::Stain, 2, 100);
        Add(achievementStain2, AchievementGroup::Stain, 5, 300);
        Add(achUpgradeTool, AchievementGroup::UpgradeTool, 3, 10).hideProgress = true;
        AchievementData& secret = Add(achievementEasterEggBeggar, AchievementGroup::EasterEggBeggar, 1, 10);
        // Hidden until it is complete: the last test looks for this card before and after.
        secret.isHidden = secret.showHiddenWhenComplete = true;
        OfflineDataManager::Instance()->onProgressReplaced();  // so that it takes what was saved for the new list
        achievements->Load(OfflineDataManager::Instance()->achievementDataList);
    }
    // The callers set their extra flags on the returned reference at once, before another entry is
    // added, as a growing list may move its elements. The reward is money, in the amount given
    // last.
    AchievementData& Add(AchievementID id, AchievementGroup group, int needed, float lp) {
        AchievementData& made = achievements->listAchievementData.emplace_back();
        made.achievementID = id;
        made.group = group;
        made.achievementMax = needed;
        made.rewards = {RewardData({0, 0}, RewardTypeEnum::Lp, lp)};
        return made;
    }
    void OpenScreen() {
        Tap("Tablet button");
        Tap("Achievements app");
    }
    // Cards stand for groups, not single achievements: 0 has both stain achievements, 1 the tool
    // and 2 the beggar.
    Ref<Object> Card(int index) { return Part("Achievements window/Content/List/View/Content")->Child(index); }
    Ref<Object> Row(int card, int index) { return Card(card)->FindDeep("Rows")->Child(index + 1); }  // below the trophy
    std::string Progress(int card, int index) { return Row(card, index)->FindDeep("Bar/Label")->Get<Text>()->text; }

    Ref<AchievementManager> achievements;
};

// The goals are 2 and 5. The second step completes the first achievement, which then stays at 2
// while the other goes on to 5, and the sixth step changes neither. Another group's count stays at
// 0 throughout.
TEST_F(AchievementsTest, AStepCountsForAllThatAreNotComplete) {
    auto stains = [&] {
        return std::pair(achievements->GetCurrAchievementProgress("achievementStain1"),
                         achievements->GetCurrAchievementProgress("achievementStain2"));
    };
    const std::pair<int, int> expected[] = {{1, 1}, {2, 2}, {2, 3}, {2, 4}, {2, 5}, {2, 5}};
    for (const auto& progress : expected) {
        achievements->AddAchievementProgress(AchievementGroup::Stain, 1);
        EXPECT_EQ(stains(), progress);
    }
    EXPECT_EQ(achievements->GetCurrAchievementProgress("achUpgradeTool"), 0);
}

TEST_F(AchievementsTest, ARewardIsClaimedOnceAndForever) {
    // One step of 3 is added whole to both, so the first goes past its goal and shows "3/2". Being
    // complete stops later steps, but doesn't cut the one that completes it.
    achievements->AddAchievementProgress(AchievementGroup::Stain, 3);
    const float before = game->moneyLp();
    OpenScreen();
    EXPECT_EQ(Progress(0, 0), "3/2");
    EXPECT_EQ(Progress(0, 1), "3/5");
    EXPECT_FALSE(Ui::Tap(Row(0, 1)->FindDeep("Claim"))) << "not complete";
    Tap("Claim", Row(0, 0));
    EXPECT_EQ(game->moneyLp(), before + 100);
    EXPECT_TRUE(screens->claimRewardScreen->isRewardScreenCalled);
    // The reward screen gets time to appear before it is confirmed, and below to go away, so that
    // the next tap isn't caught by it.
    Frame(120);
    screens->claimRewardScreen->Claim();
    Frame(60);
    EXPECT_FALSE(Ui::Tap(Row(0, 0)->FindDeep("Claim"))) << "claimed";

    Restart();
    Begin();
    // The restart brings back the game's own list, so the test's achievements must be made again
    // to receive their saved progress.
    Define();
    EXPECT_EQ(achievements->GetCurrAchievementProgress("achievementStain2"), 3);
    // Asks the manager directly, past the button, so the refusal must come from the saved claim.
    // The balance below shows that nothing was paid again.
    EXPECT_FALSE(achievements->Claim(achievements->listAchievementData[0]));
    EXPECT_EQ(game->moneyLp(), before + 100);
}

TEST_F(AchievementsTest, WhatTheScreenShows) {
    achievements->AddAchievementProgress(AchievementGroup::UpgradeTool, 3);
    OpenScreen();
    // The goal is 3, but with hideProgress the bar shows just done or not done, as "1/1".
    EXPECT_EQ(Progress(1, 0), "1/1");
    EXPECT_FALSE(Card(2)->IsActive()) << "a secret";
    Tap("Claim", Row(1, 0));
    Frame(120);
    screens->claimRewardScreen->Claim();
    Frame(60);
    // The eye hides cards whose rewards are claimed and leaves those with something left to do. A
    // second tap brings them back.
    Tap("Achievements window/Eye");
    EXPECT_TRUE(Card(0)->IsActive());
    EXPECT_FALSE(Card(1)->IsActive()) << "done";
    Tap("Achievements window/Eye");
    EXPECT_TRUE(Card(1)->IsActive());

    achievements->AddAchievementProgress(AchievementGroup::EasterEggBeggar, 1);
    // The screen is closed and opened again, so that its cards are brought up to date with the
    // secret that was completed meanwhile.
    Tap("Achievements window/Close");
    Tap("Achievements app");
    EXPECT_TRUE(Card(2)->IsActive()) << "a secret no more";
}

}  // namespace
