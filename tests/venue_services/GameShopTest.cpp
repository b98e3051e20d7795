// The game shop at work in the town.
#include "TownWorld.h"
#include "core/LevelXPManager.h"
#include "interaction/TriggerEventBaseClass.h"
#include "persistence/OfflineDataManager.h"
#include "player/PickupPlaceScript.h"
#include "player/PlayerScript.h"
#include "ui/OpenClosePopUp.h"
#include "ui/Told.h"
#include "ui/UIUtilityManager.h"
#include "venue_services/FoodMachinesManager.h"
#include "venue_services/LanoraUpgradeManager.h"
#include "venue_services/gameshop/GameShopCustomer.h"
#include "venue_services/staff/StaffGameShop.h"
#include "world/achievements/AchievementManager.h"

namespace {

// Most tests send one guest straight to the counter and watch the stock, the money and the clerk's
// state.
class GameShopTest : public TownWorld {
  protected:
    void SetUp() override { Enter(); }
    // Kept apart from SetUp because a test that restarts the world has to enter again and fetch
    // the new shop. The old reference belongs to the world that is gone.
    void Enter() {
        EnterTown();
        shop = GameShopManager::Instance();
    }
    Ref<Object> Box(const char* goods) { return world().Copy(Asset<Template>(std::string("gameshop/stock-") + goods)); }
    Ref<GameShopManager> shop;
};

TEST_F(GameShopTest, GuestsAreServedAndPayAndTheShopIsStillOpenAfterABreak) {
    EXPECT_FALSE(shop->GetShelf(GameProducType::Disc)->IsUnlocked());
    shop->UnlockGameShop();
    // With one guest at most, the queue empties exactly when this guest is finished, and no other
    // sale disturbs the sums.
    shop->maxCustomerSpawn = 1;
    float before = GameManager::Instance()->moneyLp();
    shop->SpawnCustomer();
    ASSERT_EQ(shop->CustomerQueue().size(), 1u);
    Ref<GameShopCustomer> guest = shop->CustomerQueue()[0];
    // The price is worked out while the guest and the order still exist, as the guest may be gone
    // once served.
    float price = shop->CalculateProfit(guest->orderList);
    // Putting the guest at the first place in the queue saves the walk from the street.
    guest->object()->SetPosition(shop->customerQueuePos[0]->Position());
    for (int i = 0; i < 40 && guest && !shop->CustomerQueue().empty(); ++i) Run(1);
    EXPECT_EQ(GameManager::Instance()->moneyLp(), before + price);
    int left = 0;
    for (const auto& shelf : shop->shelfList) left += shelf->CurrentStock();
    EXPECT_LT(left, 30);
    OfflineDataManager::Instance()->SaveAllData();
    Restart();
    Enter();
    EXPECT_TRUE(shop->IsGameShopUnlocked());
    // The stock of each restored shelf is taken from the total noted before the save. Zero means
    // that the sums agree, though not that each shelf was compared by itself.
    for (const auto& shelf : shop->shelfList) left -= shelf->CurrentStock();
    EXPECT_EQ(left, 0);
}

/// Whenever the player leaves: nothing is gone from the shelves that wasn't paid.
TEST_F(GameShopTest, WhatTheClerkHasInHisHandsIsBackOnTheShelfAfterABreak) {
    shop->UnlockGameShop();
    shop->maxCustomerSpawn = 1;
    shop->SpawnCustomer();
    Ref<GameShopCustomer> guest = shop->CustomerQueue()[0];
    // A fixed order replaces the random one, so the end is known: 10 discs less 2 leaves 8.
    guest->orderList = {{GameProducType::Disc, 2}, {GameProducType::Console, 1}};
    guest->object()->SetPosition(shop->customerQueuePos[0]->Position());
    Ref<StaffGameShop> clerk = Find("Clerk")->Get<StaffGameShop>();
    Ref<OfflineDataManager> hub = OfflineDataManager::Instance();
    int lookedWhileTaking = 0;
    while (guest && !shop->CustomerQueue().empty()) {
        Run(0.5f);
        // The guest may have paid during this half second. The goods are then really sold, and the
        // check for 10 on each shelf would no longer hold.
        if (shop->CustomerQueue().empty()) break;
        // The comparison adds 1 for each look that catches the clerk taking goods. At least two
        // such looks are demanded below, or the loop could pass without ever saving at the
        // critical moment.
        lookedWhileTaking += clerk->State() == StaffGameShopState::TakingProduct;
        hub->SaveAllData();
        for (const ShelfSaveData& shelf : hub->gameShopShelfDataList) {
            ASSERT_EQ(shelf.currentStock, 10) << EnumName(clerk->State());
        }
    }
    EXPECT_GE(lookedWhileTaking, 2);
    EXPECT_EQ(shop->GetShelf(GameProducType::Disc)->CurrentStock(), 8);
}

TEST_F(GameShopTest, TheClerkWaitsForGoodsAndSaysSo) {
    shop->UnlockGameShop();
    shop->maxCustomerSpawn = 1;
    Ref<GameShopShelf> discs = shop->GetShelf(GameProducType::Disc);
    // One disc on the shelf against an order of two forces the clerk to wait.
    discs->InitializeShelf(1, 1);
    shop->SpawnCustomer();
    Ref<GameShopCustomer> guest = shop->CustomerQueue()[0];
    guest->orderList = {{GameProducType::Disc, 2}};
    guest->object()->SetPosition(shop->customerQueuePos[0]->Position());
    Ref<StaffGameShop> clerk = Find("Clerk")->Get<StaffGameShop>();
    ASSERT_TRUE(RunUntil([&] { return clerk->State() == StaffGameShopState::IdleWaitingRestock; }));
    auto isTold = [] { return PopupTextManager::Instance()->leftPopup->IsNotifyExist(PermanentNotifyID::NotifyGameShopShelfEmtpy); };
    // Filling the console shelf must not clear the notice, since discs are still missing.
    shop->GetShelf(GameProducType::Console)->FillStock(Box("console"));
    Run(0.1f);
    EXPECT_TRUE(isTold()) << "another shelf was filled";
    discs->FillStock(Box("disc"));
    ASSERT_TRUE(RunUntil([&] { return shop->CustomerQueue().empty(); }));
    // 1 disc and a box of 10 make 11, and the order takes 2.
    EXPECT_EQ(discs->CurrentStock(), 9);
    EXPECT_FALSE(isTold());
}

TEST_F(GameShopTest, AShelfTakesBoxesOfItsOwnGoodsUntilItIsFull) {
    shop->UnlockGameShop();
    Ref<GameShopShelf> discs = shop->GetShelf(GameProducType::Disc);
    // 18 leaves room for one more delivery. The box of 10 goes in undivided and makes 28, and the
    // next box is refused as a whole.
    discs->InitializeShelf(1, 18);
    discs->FillStock(Box("console"));
    EXPECT_TRUE(WasToldThat("popup-gameshop-shelf-wrong-stock"));
    discs->FillStock(Box("disc"));
    EXPECT_EQ(discs->CurrentStock(), 28) << "the whole box";
    discs->FillStock(Box("disc"));
    EXPECT_TRUE(WasToldThat("popup-gameshop-shelf-stock-full"));
    EXPECT_EQ(discs->CurrentStock(), 28);
    // The limit is the stock itself: 29 out of 28 fails, while exactly 28 can still be had.
    EXPECT_FALSE(discs->GetProduct(29));
    EXPECT_TRUE(discs->GetProduct(28));
    EXPECT_EQ(discs->ItemPrice(), 30);
    discs->Upgrade();
    EXPECT_EQ(discs->MaxStock(), 30);
    // Neither -1 nor 9 is a tier, so both calls must leave the shelf at tier 2, which the upgrade
    // above gave it.
    discs->InitializeShelf(-1, -1);
    discs->InitializeShelf(9, 5);
    EXPECT_EQ(discs->CurrentTier(), 2) << "no such level";
}

TEST_F(GameShopTest, ShelvesGetBetterForMoneyAfterAQuestionOnTheScreenAndBeforeThem) {
    Ref<GameManager> game = GameManager::Instance();
    // Presses a button in the shared window with two buttons and then lets 0.6 seconds pass, so
    // that the next tap meets a settled screen.
    auto answer = [&](const char* button) {
        EXPECT_TRUE(Ui::Tap(UIUtilityManager::Instance()->popUpWindow2Btns->object()->FindDeep(button)));
        Run(0.6f);
    };
    GameUIScreensManager::Instance()->OpenTablet(true);
    Run(0.6f);
    Tap("Upgrade app");
    Tap("Game shop tab");
    EXPECT_TRUE(Part("Shelves/Locked")->IsActive());
    EXPECT_FALSE(Part("Shelves/Cards/View/Content")->IsActive());
    Tap("Upgrade window/Close");
    shop->UnlockGameShop();
    Tap("Upgrade app");
    Tap("Game shop tab");
    EXPECT_FALSE(Part("Shelves/Locked")->IsActive());

    Ref<GameShopShelf> discs = shop->GetShelf(GameProducType::Disc);
    // The first upgrade costs 2000, as 8000 becomes 6000 below, so 1999 is one short.
    game->SetMoneyLp(1999);
    Tap("Shelves/Cards/View/Content/Upgrade Card/Buy");
    EXPECT_TRUE(WasToldThat("popup-no-money"));
    game->SetMoneyLp(8000);
    Tap("Shelves/Cards/View/Content/Upgrade Card/Buy");
    // No must cost nothing. If it did, the 6000 expected after the later Yes would not come out.
    answer("No");
    EXPECT_EQ(discs->CurrentTier(), 1);
    Tap("Shelves/Cards/View/Content/Upgrade Card/Buy");
    answer("Yes");
    EXPECT_EQ(discs->CurrentTier(), 2);
    EXPECT_EQ(game->moneyLp(), 6000);
    GameUIScreensManager::Instance()->CloseCurrOpenedScreen();
    Run(0.6f);

    // The same purchase, now started from the offer at the shelf instead of the tablet. The second
    // upgrade costs the remaining 6000 and reaches the last tier, after which the offer
    // disappears.
    discs->upgradeOffer->Get<TriggerEventBaseClass>()->Execute();
    Run(0.6f);
    EXPECT_EQ(game->moneyLp(), 6000) << "asked first";
    answer("Yes");
    EXPECT_TRUE(discs->IsMaxUpgraded());
    EXPECT_EQ(game->moneyLp(), 0);
    EXPECT_FALSE(discs->upgradeOffer->IsActive());
}

TEST_F(GameShopTest, TheFinestVenueHasAFinishedShopToo) {
    auto isFinest = [] { return AchievementManager::Instance()->GetCurrAchievementProgress("achUpgradeTavolix") > 0; };
    // Money and level are set far up front, so that neither stops the purchases that follow.
    GameManager::Instance()->SetMoneyLp(10000000);
    LevelXPManager::Instance()->currPlayerLevel = 20;
    Ref<LanoraUpgradeManager> rooms = LanoraUpgradeManager::Instance();
    for (const LanoraUpgradeRoomContainer& room : rooms->unlockableRooms) rooms->UnlockRoom(room.roomID);
    Ref<FoodMachinesManager> kitchen = FoodMachinesManager::Instance();
    for (const FoodMachineContainer& machine : kitchen->foodMachineList) {
        kitchen->UnlockFoodMachine(machine.typeEnum);
        while (!machine.IsMaxUpgraded()) ASSERT_TRUE(kitchen->UpgradeFoodMachine(machine.typeEnum));
    }
    EXPECT_FALSE(isFinest()) << "the shop is closed";
    shop->UnlockGameShop();
    for (const auto& shelf : shop->shelfList) {
        // Checked again before each shelf is raised, so the achievement may not come while even
        // the last one is unfinished.
        EXPECT_FALSE(isFinest());
        while (!shelf->IsMaxUpgraded()) shelf->Upgrade();
    }
    EXPECT_TRUE(isFinest());
    OfflineDataManager::Instance()->SaveAllData();
    Restart();
    // The save has to be loaded completely before its achievements are cleared, or loading could
    // fill the list again. Entering the town afterwards must then find the finished venue by
    // itself.
    ASSERT_TRUE(RunUntil([] { return OfflineDataManager::Instance()->hasFinishedLoadSaveFile; }));
    OfflineDataManager::Instance()->achievementDataList.clear();  // from before it was counted
    Enter();
    EXPECT_TRUE(isFinest());
}

}  // namespace
