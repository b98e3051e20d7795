// The first quests in the real town, and what the player sees of them.
#include "engine/ui/Text.h"
#include "items/InventoryManager.h"
#include "items/trade/OnTriggerBuyBuildItem.h"
#include "items/rewards/ClaimRewardScript.h"
#include "persistence/OfflineDataManager.h"
#include "quests/QuestManager.h"
#include "venue/VenueWorld.h"
#include "venue_services/LanoraUpgradeManager.h"

namespace {

class FirstDayTest : public VenueWorld {
  protected:
    std::string Followed() {
        return Find("Marked quest")->IsActiveSelf() ? OfflineDataManager::Instance()->playerMarkedQuestID : "";
    }
};

TEST_F(FirstDayTest, LeadsFromTheFirstStationToTheFirstPartBought) {
    EXPECT_EQ(Followed(), "first-day-1");
    Ref<LanoraTableScript> pc = BuildPC();
    EXPECT_EQ(Find("Marked quest")->Find("Progress/Label")->Get<Text>()->text, "1/1");
    float money = Money();
    Run(1.5f);
    EXPECT_GT(Money(), money);
    EXPECT_EQ(Followed(), "first-day-2");
    Run(3);
    EXPECT_EQ(Followed(), "first-day-2") << "the player hasn't seen the sign";
    Ref<GameUIScreensManager> screens = GameUIScreensManager::Instance();
    screens->OpenTablet(true);
    Run(1.5f);
    screens->CloseCurrOpenedScreen();
    EXPECT_EQ(Followed(), "first-day-3");

    Ref<CustomerScript> customer = WaitForCustomer(pc);
    ASSERT_TRUE(customer);
    customer->percentageChanceKabur = 0;
    AcceptOnTheTablet(pc);
    Run(1);
    EXPECT_EQ(Followed(), "first-day-4");
    OfflineDataManager::Instance()->SaveAllData(true, false, false);
    ASSERT_TRUE(RunUntil([&] { return customer->State() == CustomerState::NungguBayar; }, 200));
    customer->OnInteractAcceptBayar();
    Run(1.5f);
    EXPECT_EQ(Followed(), "first-day-5");

    Restart();
    EnterTown();
    EXPECT_EQ(Followed(), "first-day-5") << "saved with the reward, and shown again";
    The<OnTriggerBuyBuildItem>("Mouse for sale")->Execute();
    Run(1.5f);
    EXPECT_TRUE(GameUIScreensManager::Instance()->claimRewardScreen->isRewardScreenCalled);
    EXPECT_EQ(Followed(), "first-day-6");
    EXPECT_TRUE(InventoryManager::Instance()->HasItem("lucky-cat", InventoryManager::InventoryTypeEnum::GlobalBag));

    GameUIScreensManager::Instance()->claimRewardScreen->Claim();
    Run(1);
    // Only the kitchen is asked for, not any room.
    LanoraUpgradeManager::Instance()->OnRoomUnlocked(LanoraRoomIDEnum::Lt1Kiri);
    Run(1.5f);
    EXPECT_EQ(Followed(), "first-day-6");
    LanoraUpgradeManager::Instance()->OnRoomUnlocked(LanoraRoomIDEnum::Lt1Dapur);
    Run(1.5f);
    EXPECT_EQ(Followed(), "first-day-7");
    LanoraManager::Instance()->OnOrderServed(nullptr);
    Run(1.5f);
    EXPECT_EQ(Followed(), "");
}

TEST_F(FirstDayTest, TheJournalTellsWhatIsDoneAndFollowsWhatThePlayerChooses) {
    BuildPC();
    Run(1.5f);
    EXPECT_TRUE(Ui::Tap(Find("Journal button")));
    Run(0.5f);
    std::vector<std::string> names;
    Ref<Object> cards = Find("Main quests")->Find("Quests/View/Content");
    for (int i = 0; i < cards->ChildCount(); ++i) {
        if (cards->Child(i)->IsActive()) names.push_back(cards->Child(i)->Find("Name")->Get<Text>()->PlainText());
    }
    EXPECT_EQ(names, (std::vector<std::string>{"Open for business", "The first PC"}));
    EXPECT_TRUE(Ui::Tap(Find("Follow none")));
    EXPECT_EQ(Followed(), "");
    EXPECT_FALSE(cards->Child(0)->Find("Followed")->IsActive());
    EXPECT_TRUE(Ui::Tap(cards->Child(0)->Find("Follow")));
    Run(0.5f);
    EXPECT_TRUE(Ui::Tap(Find("Follow question")->FindDeep("Yes")));
    Run(0.5f);
    EXPECT_EQ(Followed(), "first-day-2");
    EXPECT_TRUE(cards->Child(0)->Find("Followed")->IsActive());
}

TEST_F(FirstDayTest, TheJournalStaysShutWhileTheTutorialRuns) {
    QuestManager::Instance()->isInTutorial = true;
    GameUIScreensManager::Instance()->OpenQuestLogScreen();
    EXPECT_FALSE(GameUIScreensManager::Instance()->IsScreenOpen());
}

}  // namespace
