// The first quests in the real town, and what the player sees of them.
#include "core/LevelXPManager.h"
#include "engine/ui/Text.h"
#include "items/InventoryManager.h"
#include "items/trade/OnTriggerBuyBuildItem.h"
#include "items/rewards/ClaimRewardScript.h"
#include "minigames/OnTriggerInteractMiniGame.h"
#include "persistence/OfflineDataManager.h"
#include "quests/QuestManager.h"
#include "venue/VenueWorld.h"
#include "venue_services/LanoraUpgradeManager.h"

namespace {

class FirstDayTest : public VenueWorld {
  protected:
    // Gives the marked id only while the marker object itself is switched on, so an empty answer
    // means either that nothing is marked or that the marker is hidden.
    std::string Followed() {
        return Find("Marked quest")->IsActiveSelf() ? OfflineDataManager::Instance()->playerMarkedQuestID : "";
    }
};

TEST_F(FirstDayTest, LeadsFromTheFirstPartBoughtToTheFirstMeal) {
    EXPECT_EQ(Followed(), "first-day-5");
    // The purchase is run straight from its trigger, and the time after it lets the quest finish
    // and the reward screen come up.
    The<OnTriggerBuyBuildItem>("Mouse for sale")->Execute();
    Run(1.5f);
    EXPECT_TRUE(GameUIScreensManager::Instance()->claimRewardScreen->isRewardScreenCalled);
    // The mark has already moved on, although the reward is only taken below.
    EXPECT_EQ(Followed(), "first-day-6");
    EXPECT_TRUE(InventoryManager::Instance()->HasItem("lucky-cat", InventoryManager::InventoryTypeEnum::GlobalBag));

    GameUIScreensManager::Instance()->claimRewardScreen->Claim();
    Run(1);
    // Only the kitchen is asked for, not any room.
    LevelXPManager::Instance()->AddXP(1e5f);
    // Both unlocks below are asserted to succeed, so the player first gets plenty of experience
    // and money.
    GameManager::Instance()->SetMoneyLp(1e5f);
    ASSERT_TRUE(LanoraUpgradeManager::Instance()->UnlockRoom(LanoraRoomIDEnum::Lt1Kiri));
    Run(10);
    EXPECT_EQ(Followed(), "first-day-6");
    ASSERT_TRUE(LanoraUpgradeManager::Instance()->UnlockRoom(LanoraRoomIDEnum::Lt1Dapur));
    Run(10);
    EXPECT_EQ(Followed(), "first-day-7");
    GameUIScreensManager::Instance()->claimRewardScreen->Claim();
    Run(1);
    // The cook may serve it while the player is at something else.
    The<OnTriggerInteractMiniGame>("Brain corner")->Execute();
    // Called with null, so whatever counts the meal must do without an order to look at.
    LanoraManager::Instance()->OnOrderServed(nullptr);
    Run(3);
    // Unlike the steps before, the test doesn't call Claim() here: the quest has to end up claimed
    // on its own.
    EXPECT_TRUE(QuestManager::Instance()->IsCompletedQuestClaimed("first-day-7"));
    EXPECT_FALSE(Time::IsPaused()) << "no window waits below the sums";
    // No further quest of the chain takes the mark, so nothing is followed.
    EXPECT_EQ(Followed(), "");
}

TEST_F(FirstDayTest, LeavesAloneWhoFollowsAnotherQuest) {
    The<OnTriggerBuyBuildItem>("Coffee for sale")->Execute();
    Run(1.5f);
    EXPECT_EQ(Followed(), "first-day-5") << "the warung is not the market";
    // Starting a quest moves the mark to it, away from first-day-5.
    QuestManager::Instance()->StartQuest("Story1-3");
    The<OnTriggerBuyBuildItem>("Mouse for sale")->Execute();
    Run(1.5f);
    // The quest is claimed although it isn't followed and nobody has pressed Claim() on the reward
    // screen. Only the mark stays where the player put it.
    EXPECT_TRUE(QuestManager::Instance()->GetQuestData("first-day-5")->isClaimed);
    EXPECT_EQ(Followed(), "Story1-3");
}

TEST_F(FirstDayTest, AChainThatThePlayerFollowsGoesOn) {
    LevelXPManager::Instance()->AddXP(3000);
    Run(1);
    Ref<QuestManager> quests = QuestManager::Instance();
    quests->StartQuest("derfla-1");
    ASSERT_EQ(Followed(), "derfla-1");
    quests->AddQuestProgress("derfla-1", 1);
    // Progress alone doesn't end the quest here. The claim does, and as the mark stands on
    // derfla-1, it passes to the next of the chain.
    quests->ClaimCompletedQuest("derfla-1");
    Run(0.5f);  // and nobody holds the controls before the last talk begins
    EXPECT_EQ(Followed(), "derfla-2");
}

TEST_F(FirstDayTest, TheJournalTellsWhatIsDoneAndFollowsWhatThePlayerChooses) {
    The<OnTriggerBuyBuildItem>("Mouse for sale")->Execute();
    Run(1.5f);
    GameUIScreensManager::Instance()->claimRewardScreen->Claim();
    Run(1);
    EXPECT_TRUE(Ui::Tap(Find("Journal button")));
    Run(0.5f);
    EXPECT_TRUE(Ui::Tap(Find("Follow none")));
    // By now the mark would stand on first-day-6, as in the first test, so the empty answer comes
    // from the tap.
    EXPECT_EQ(Followed(), "");
}

TEST_F(FirstDayTest, TheJournalStaysShutWhileTheTutorialRuns) {
    QuestManager::Instance()->isInTutorial = true;
    // Opened directly and not by its button, so the refusal has to come from the call itself.
    GameUIScreensManager::Instance()->OpenQuestLogScreen();
    EXPECT_FALSE(GameUIScreensManager::Instance()->IsScreenOpen());
}

}  // namespace
