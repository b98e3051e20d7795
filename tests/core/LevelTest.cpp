/*
 * Checks the arithmetic of LevelXPManager: a total of XP is split into a level and the XP within
 * it, a gain may pass several levels, and each level reached pays crystals through GameManager.
 * The fixture has 20 levels of 100 XP, which keeps the sums easy to follow. Total, level and rest
 * must agree after loading as well as after a gain.
 */
#include "TestWorld.h"
#include "core/GameManager.h"
#include "core/LevelXPManager.h"
#include "persistence/OfflineDataManager.h"
#include "ui/PopupTextManager.h"

class LevelTest : public TestWorld {
  protected:
    LevelTest() {
        Ref<Object> holder = Make("Level");
        // Inactive while the table is filled, so that the manager wakes with all 20 levels. Level
        // i pays i crystals.
        holder->SetActive(false);
        level = holder->Add<LevelXPManager>();
        for (int i = 1; i <= 20; ++i) level->levels.push_back({i, 100, float(i)});
        holder->SetActive(true);
    }
    Ref<LevelXPManager> level;
};

TEST_F(LevelTest, TheTotalStaysOneShortOfTheEnd) {
    // 20 levels of 100 make 2000, and the total is held at 1999: level 20 with 99 XP.
    level->LoadLevel(5000);
    EXPECT_EQ(level->totalXP, 1999);
    EXPECT_EQ(level->currPlayerLevel, 20);
    EXPECT_EQ(level->currXPThisLevel, 99);
    EXPECT_TRUE(level->IsCurrXPMaxed());
    int told = 0;
    level->OnXPChanged.Add(level.Get(), [&](float) { ++told; });
    // At the limit nothing is gained, so neither an event nor a save may follow.
    EXPECT_LE(level->AddXP(10), 0);
    EXPECT_EQ(told, 0);
    EXPECT_FALSE(OfflineDataManager::Instance()->IsSaveRequired());
}

TEST_F(LevelTest, EachLevelGainedBringsItsReward) {
    level->LoadLevel(50);
    std::vector<int> reached;
    level->OnLevelUp.Add(level.Get(), [&](int now) { reached.push_back(now); });
    // The 130 are doubled to 260, and 50 + 260 = 310 means level 4 with 10 XP. The event comes
    // once for each of the levels 2, 3 and 4.
    EXPECT_EQ(level->AddXP(130), 260);
    EXPECT_EQ(reached, (std::vector{2, 3, 4}));
    EXPECT_EQ(level->currXPThisLevel, 10);
    EXPECT_EQ(GameManager::Instance()->moneyCrystal(), 2 + 3 + 4);
    // A gain far past the end stops short of it.
    EXPECT_EQ(level->AddXP(1e6f), 1999 - 310);
    EXPECT_EQ(level->currPlayerLevel, 20);
    EXPECT_EQ(level->currXPThisLevel, 99);
}

TEST_F(LevelTest, TheLuckyCatDoublesAgainAndANewGameStartsOver) {
    EXPECT_EQ(level->AddXP(10), 20);
    OfflineDataManager::Instance()->buyableUnlockedList = {"LuckyCatXP"};
    EXPECT_EQ(level->AddXP(10), 40);
    level->LoadLevel(500);
    level->LoadLevel(0);
    // Loading 0 doesn't wipe progress already made; after the hub was reset the same call starts
    // from nothing.
    EXPECT_EQ(level->totalXP, 500);
    OfflineDataManager::Instance()->ResetAllData(true, false);
    level->LoadLevel(0);
    EXPECT_EQ(level->totalXP, 0);
    EXPECT_EQ(level->currPlayerLevel, 1);
}

TEST_F(LevelTest, MultiplierItemsCountOnlyInTheCinema) {
    level->AddXPMultiplierItem("poster", 1, 0.1f, false);
    EXPECT_TRUE(level->activeXPMultiplierItems.empty());
    level->bioskopScene = world().ActiveScene().name;
    level->AddXPMultiplierItem("poster", 1, 0.1f, true);
    level->AddXPMultiplierItem("poster", 2, 0.1f, false);
    auto& notices = PopupTextManager::Instance()->topPopup->Queue();
    // The same item was added under two numbers. The notice comes when the last of them is
    // removed, not before.
    level->RemoveXPMultiplierItem("poster", 1);
    EXPECT_TRUE(notices.empty());
    level->RemoveXPMultiplierItem("poster", 2);
    EXPECT_EQ(notices.size(), 1u);
}
