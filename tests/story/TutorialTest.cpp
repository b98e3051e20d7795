// The first ten minutes in the real town, as a newcomer plays them.
#include "interaction/tools/StainTargetInteractBroom.h"
#include "items/rewards/ClaimRewardScript.h"
#include "items/shop/OnlineShopScreen.h"
#include "persistence/OfflineDataManager.h"
#include "story/StoryCh0SceneInstance.h"
#include "story/StoryWorld.h"
#include "venue_services/OnlineDeliveryManager.h"

namespace {

// Each test enters the real town with teaching switched on and walks one story object through its
// quests: it does the one thing the current quest waits for, then asserts that the next ID comes
// up. Those waits are ASSERTs because every later step acts on what the earlier ones left behind.
class TutorialTest : public StoryWorld {
  protected:
    void SetUp() override {
        // Set before the town is entered, so that whatever reads it while the game starts up finds
        // it on.
        QuestManager::newGamesAreTaught = true;
        EnterTown();
        story = StoryReferenceManager::Instance()->GetStoryInstance<StoryCh0SceneInstance>();
        // A fatal failure in SetUp makes googletest skip the test body, so no test goes on with a
        // null `story`.
        ASSERT_TRUE(story);
    }
    // Buys one piece of the first item on a tab: AskToBuy raises the question and OnClickYes
    // answers it. The tab has to exist and hold at least one item, as neither is checked here.
    void Order(size_t tab) {
        OnlineShopScreen& shop = *The<OnlineShopScreen>("Parts shop");
        shop.AskToBuy(shop.tabs[tab].items.front(), 1);
        shop.OnClickYes();
    }
};

TEST_F(TutorialTest, LeadsFromTheKeyToTheFirstMoney) {
    EXPECT_TRUE(QuestManager::IsTutorialRunning());
    ASSERT_TRUE(ReadOnUntil("Story0-2"));
    Talk("Ivan");
    ASSERT_TRUE(ReadOnUntil("Story0-3"));
    EXPECT_TRUE(Find("Door rope")->IsActive());
    The<QuestSpot>("Cut here")->Use();
    ASSERT_TRUE(ReadOnUntil("Story0-4"));
    EXPECT_FALSE(Find("Door rope")->IsActive());
    Talk("Ivan");
    ASSERT_TRUE(ReadOnUntil("Story0-5"));
    for (const char* stain : {"Stain 1", "Stain 2", "Stain 3", "Stain 4"}) {
        EXPECT_TRUE(story->object()->Find(stain)->IsActive());
        story->object()->Find(stain)->Get<StainTargetInteractBroom>()->Interacted({});
    }
    ASSERT_TRUE(ReadOnUntil("Story0-6"));

    Ref<GameUIScreensManager> screens = GameUIScreensManager::Instance();
    auto leaveDesk = [&] {
        screens->CloseCurrOpenedScreen();
        Run(1);
    };
    screens->OpenPcOpScreen(nullptr);
    // Tabs 0 to 4 only. Tab 5 is left out on purpose, so that the next check can show the quest
    // staying where it is.
    for (size_t tab = 0; tab < 5; ++tab) Order(tab);
    leaveDesk();
    EXPECT_EQ(story->currQuestID, "Story0-6") << "the table is missing";
    // With 3 Lp the rest can't be paid. Opening and closing the desk once more has to lift that to
    // 100 or more before tab 5 is ordered.
    GameManager::Instance()->SetMoneyLp(3);
    screens->OpenPcOpScreen(nullptr);
    leaveDesk();
    EXPECT_GE(Money(), 100) << "nobody is stuck without money";
    screens->OpenPcOpScreen(nullptr);
    Order(5);
    leaveDesk();
    ASSERT_TRUE(ReadOnUntil("Story0-6.5"));
    The<QuestSpot>("To the parcels")->Enter();
    ASSERT_TRUE(ReadOnUntil("Story0-7"));
    Talk("Mas Alon");
    ASSERT_TRUE(ReadOnUntil("Story0-7.5"));
    // The loop below claims the front parcel again and again instead of walking the list, because
    // claiming shortens it. A refused claim ends the test rather than looping for ever.
    Ref<OnlineDeliveryManager> parcels = OnlineDeliveryManager::Instance();
    while (!parcels->DeliveryList().empty()) ASSERT_TRUE(parcels->ClaimItem(parcels->DeliveryList()[0].id));
    ASSERT_TRUE(ReadOnUntil("Story0-8"));
    The<QuestSpot>("Into the hall")->Use();
    ASSERT_TRUE(ReadOnUntil("Story0-9"));

    Ref<LanoraTableScript> pc = BuildPC();
    ASSERT_TRUE(ReadOnUntil("Story0-10"));
    EXPECT_TRUE(RunUntil([] { return PlayerScript::Instance()->CanMove(); }, 10)) << "guests may be late";
    // Counts a sixtieth of a second per call of the condition; the comma then hands back only the
    // state check. 90 calls make 1.5 seconds, which passes, while 120 make about 2 and don't.
    float begun = 0;
    EXPECT_TRUE(RunUntil([&] { return begun += 1 / 60.f, pc->State() == PCState::WaitBilling; }, 60));
    EXPECT_LT(begun, 2) << "the player waits for them with their eyes on the door";
    Run(2);
    // Kept from here on, because the same guest is followed until the payment.
    Ref<CustomerScript> guest = pc->Customer();
    pc->AcceptBilling();
    ASSERT_TRUE(ReadOnUntil("Story0-11"));
    ASSERT_TRUE(ReadOnUntil("Story0-12"));
    ASSERT_TRUE(ReadOnUntil([&] { return guest->State() == CustomerState::NungguBayar; }));
    float before = Money();
    guest->OnInteractAcceptBayar();
    EXPECT_GT(Money(), before);
    ASSERT_TRUE(ReadOnUntil("Story0-13"));
    Talk("Bu Mira");
    ASSERT_TRUE(ReadOnUntil("Story0-14"));
    EXPECT_FALSE(QuestManager::IsTutorialRunning());
    EXPECT_FALSE(Find("Market day")->IsActive());

    Restart();
    EnterTown();
    // Fetched again, since the old reference belongs to the scene from before the restart.
    story = StoryReferenceManager::Instance()->GetStoryInstance<StoryCh0SceneInstance>();
    EXPECT_EQ(story->currQuestID, "Story0-14") << "it was saved";
    Talk("Ivan");
    ASSERT_TRUE(ReadOnUntil(""));
    EXPECT_TRUE(TownsPerson::Find("Nek Wati")->object()->Find("Talk")->IsActive()) << "the next story begins";
}

TEST_F(TutorialTest, WhoDeclinesTheFirstOrderIsLedBackToIt) {
    StoryReferenceManager::Instance()->SkipTo("Story0-6");
    ASSERT_TRUE(ReadOnUntil("Story0-6"));
    GameUIScreensManager::Instance()->OpenPcOpScreen(nullptr);
    Frame(40);
    for (const char* control : {"Parts shop app", "Offer/More", "Offer/Order", "Order question/Window/Buttons/No"}) Tap(control);
    // After the No, a tap on the tower must not land, while the order button still works.
    EXPECT_FALSE(Ui::Tap(Part("Parts shop")->FindDeep("shop-tower")));
    for (const char* control : {"Offer/Order", "Order question/Window/Buttons/Yes"}) Tap(control);
    // Exactly one parcel: the declined order left nothing behind.
    EXPECT_EQ(OnlineDeliveryManager::Instance()->DeliveryList().size(), 1u);
}

TEST_F(TutorialTest, TakesParcelsThatWereFetchedTooEarly) {
    StoryReferenceManager::Instance()->SkipTo("Story0-7");
    // Nothing is left to claim, so the talk alone has to lead on to the next quest.
    ASSERT_TRUE(OnlineDeliveryManager::Instance()->DeliveryList().empty());
    Talk("Mas Alon");
    EXPECT_TRUE(ReadOnUntil("Story0-8"));
}

}  // namespace
