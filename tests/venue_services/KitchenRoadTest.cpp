// From an empty kitchen to a guest who has eaten and paid, in the real town.
#include "core/LevelXPManager.h"
#include "engine/render/Camera.h"
#include "interaction/TriggerEventBaseClass.h"
#include "interaction/generic/OnTriggerGiveItem.h"
#include "player/PickupPlaceScript.h"
#include "player/PlayerScript.h"
#include "player/controller/Player.h"
#include "quests/QuestManager.h"
#include "story/BaseStorySceneInstance.h"
#include "venue/VenueWorld.h"
#include "venue_services/FoodMachineScript.h"
#include "venue_services/LanoraUpgradeManager.h"
#include "venue_services/staff/StaffFood.h"
#include "venue_services/staff/StaffManager.h"

namespace {

// Each test starts with the kitchen room bought and the cook free to work. Guests come through a
// real PC and its billing, so food is ordered in the course of play.
class KitchenRoadTest : public VenueWorld {
  protected:
    void SetUp() override {
        EnterTown();
        GameManager::Instance()->SetMoneyLp(5000);
        // Money and experience come before the purchase of the room, whose success is asserted.
        LevelXPManager::Instance()->AddXP(2000, false);
        ASSERT_TRUE(LanoraUpgradeManager::Instance()->UnlockRoom(LanoraRoomIDEnum::Lt1Dapur));
        for (const char* quest : {"derfla-1", "derfla-2", "derfla-3"}) QuestManager::Instance()->ClaimCompletedQuest(quest);
        The<BaseStorySceneInstance>("Story derfla")->BeginAnew();  // nobody needs the cook elsewhere
        Run(12);  // the door opens, and the player stands before it
    }
    static CustomerFoodOrder Order(const std::string& food, int amount) {
        CustomerFoodOrder line;
        line.buildItem = Asset<BuildSystem::BuildItem>("Build Items/food/" + food);
        // One value fills both ends of the range, so the amount is not left to chance:
        // Order("noodles", 1) asks for exactly one.
        line.amountOrderedRandom = Vec2(float(amount));
        return line;
    }
    /// A guest who plays and waits for food.
    Ref<CustomerScript> HungryGuest(std::vector<CustomerFoodOrder> order, Vec3 at = {2, 0.1f, -4}) {
        for (BillingClass& one : LanoraManager::Instance()->randomBillingsList) one.BillingDuration = 200;  // until the food is there
        Ref<LanoraTableScript> pc = BuildPC(at);
        EXPECT_TRUE(RunUntil([&] { return pc->State() == PCState::WaitBilling; }, 120));
        Ref<CustomerScript> guest = pc->Customer();
        // 101 lies above any percentage and 0 below, which takes luck out of both decisions. They
        // and the order have to be set before the billing is accepted, because play begins there
        // and the guest may order at any time after.
        guest->chanceToOrderFood = 101;
        guest->percentageChanceKabur = 0;
        guest->foodToOrder = std::move(order);
        pc->AcceptBilling();
        EXPECT_TRUE(RunUntil([&] { return guest->IsOrderingFood(); }, 45));
        return guest;
    }
    static Ref<StaffFood> Cook() {
        return StaffManager::Instance()->GetUnlockedStaff<StaffFood>(StaffTypeEnum::Masak);
    }
};

TEST_F(KitchenRoadTest, AGuestIsServedWhatWasCookedAndPaysForIt) {
    EXPECT_LT(
        Distance(Gaitwork::Player::Instance()->object()->Position(), Find("Before Kitchen")->Position()),
        1.5f);
    // Without paid time the cook stays idle and cannot serve the guest before the player does.
    Cook()->staffRemainingDur = 0;
    Ref<CustomerScript> guest = HungryGuest({Order("mineral-water", 1)});
    // The high price makes the food's share stand out in the payment checked at the end.
    FoodMachinesManager::Instance()->foodMachineList[0].upgradeTiers[0].foodPrice = 1000;
    Ref<FoodMachineScript> water = The<FoodMachineScript>("Water Dispenser 1");
    water->interactables[0].interactactionTrigger->Get<TriggerEventBaseClass>()->Execute();
    auto dish = [&]() -> Ref<PickablesScript> {
        for (const Ref<PickablesScript>& thing : world().FindAll<PickablesScript>()) {
            // Some pickable things have no item to place, so that is tested before its ID is read.
            if (thing->itemToPlace && thing->itemToPlace->itemID == "mineral-water") return thing;
        }
        return nullptr;
    };
    ASSERT_TRUE(RunUntil([&] { return bool(dish()); }, 20));
    Ref<Object> eyes = Gaitwork::Player::Instance()->playerCamera->object();
    // The dish is put one unit in front of the camera and slightly below its centre, where the
    // hand can reach it. The short run lets the player's aim find it before the pickup.
    dish()->object()->SetPosition(eyes->Position() + eyes->Forward() - kUp * 0.1f);
    Run(0.2f);
    Ref<PickupPlaceScript> hand = PlayerScript::Instance()->pickupScript;
    hand->TryPickupOrPlace();
    Run(0.5f);
    ASSERT_TRUE(hand->GetCurrHeldItem());
    int served = 0;
    LanoraManager::Instance()->OnOrderServed.Add(guest.Get(), [&](Ref<CustomerScript>) { ++served; });
    guest->giveItemInteraction->Execute();
    EXPECT_FALSE(guest->IsOrderingFood());
    EXPECT_EQ(served, 1);
    EXPECT_FALSE(hand->GetCurrHeldItem());

    // Read after serving and before paying, so the difference holds only this guest's payment. It
    // must exceed the food's share alone, since play is paid for too.
    float money = GameManager::Instance()->moneyLp();
    ASSERT_TRUE(RunUntil([&] { return guest->State() == CustomerState::NungguBayar; }, 260));
    guest->OnInteractAcceptBayar();
    float paid = GameManager::Instance()->moneyLp() - money;
    EXPECT_GT(paid, 1000 * CustomerScript::kFoodFactor * CustomerScript::kIncomeFactor) << "play and food";

    SaveAndComeBack();
    EXPECT_TRUE(LanoraUpgradeManager::Instance()->IsRoomUnlocked(LanoraRoomIDEnum::Lt1Dapur));
    EXPECT_FALSE(Find("Kitchen Closed")->IsActive());
}

TEST_F(KitchenRoadTest, TheCookServesAWholeOrderAndGoesBackToThePost) {
    ASSERT_TRUE(FoodMachinesManager::Instance()->UnlockFoodMachine(FoodTypeEnum::Mie));
    Ref<StaffFood> cook = Cook();
    ASSERT_TRUE(cook);
    Run(1);
    EXPECT_EQ(cook->State(), StaffFoodStateEnum::Idle);
    Ref<CustomerScript> guest = HungryGuest({Order("mineral-water", 2), Order("noodles", 1)});
    // The helper returns as soon as the guest is ordering, and by then the cook must already be on
    // the way.
    EXPECT_EQ(cook->State(), StaffFoodStateEnum::WalkToFoodMachine);
    // The quest begins after the order was placed but before it is served, so only the serving
    // itself can complete it.
    QuestManager::Instance()->SkipBefore("first-day-7");
    QuestManager::Instance()->StartQuest("first-day-7");
    ASSERT_TRUE(RunUntil([&] { return !guest->IsOrderingFood(); }, 90)) << EnumName(cook->State());
    EXPECT_TRUE(QuestManager::Instance()->IsQuestComplete("first-day-7")) << "who pays the cook serves";
    EXPECT_EQ(guest->foodToOrder[0].amountGiven, 2);
    EXPECT_EQ(guest->foodToOrder[1].amountGiven, 1);
    EXPECT_TRUE(RunUntil([&] { return cook->State() == StaffFoodStateEnum::Idle; }, 30));
    // Idle may be reported a little before the cook stands still, so half a second passes before
    // the position is measured.
    Run(0.5f);
    EXPECT_LT(Distance(cook->object()->Position(), cook->idlePos->Position()), 0.1f);
}

TEST_F(KitchenRoadTest, AnOrderThatNobodyCanCookKeepsNobodyElseWaiting) {
    Ref<FoodMachinesManager> kitchen = FoodMachinesManager::Instance();
    ASSERT_TRUE(kitchen->UnlockFoodMachine(FoodTypeEnum::MirasJ));
    Ref<StaffFood> cook = Cook();
    // Enough paid time for both orders, so that a cook who stops does so for want of a machine and
    // not of pay.
    cook->staffRemainingDur = 2000;
    auto ginger =
        std::ranges::find(kitchen->foodMachineList, FoodTypeEnum::MirasJ, &FoodMachineContainer::typeEnum);
    // The machine is broken before the guest orders, so this order can't be started at all.
    ginger->SetRusak();
    Ref<CustomerScript> unlucky = HungryGuest({Order("ginger-drink", 1)});
    EXPECT_EQ(cook->State(), StaffFoodStateEnum::Idle);
    // The second PC gets its own place, away from the first one.
    Ref<CustomerScript> thirsty = HungryGuest({Order("mineral-water", 1)}, {-3, 0.1f, -4});
    ASSERT_TRUE(RunUntil([&] { return !thirsty->IsOrderingFood(); }, 60)) << EnumName(cook->State());
    EXPECT_TRUE(unlucky->IsOrderingFood());
    // The first order must have been kept: once the machine is repaired, the cook serves it
    // without a new request.
    ginger->CurrTierMachine()->FixEventRusak();
    EXPECT_TRUE(RunUntil([&] { return !unlucky->IsOrderingFood(); }, 60)) << EnumName(cook->State());
}

TEST_F(KitchenRoadTest, StaffWorkForPaidTimeOnly) {
    Ref<StaffFood> cook = Cook();
    const struct {
        // Seconds left and money before, then both after. Paying costs 5 and adds 600 seconds, up
        // to 7200. From 7189 the sum of 7789 is cut to 7200 and 12 becomes 7. At 7190 only 10
        // seconds are missing, so nothing is sold, and with 4 in hand nothing can be bought.
        float left, money, leftThen, moneyThen;
    } cases[] = {{0, 5, 600, 0}, {7189, 12, 7200, 7}, {7190, 12, 7190, 12}, {100, 4, 100, 4}};
    for (const auto& one : cases) {
        cook->staffRemainingDur = one.left;
        GameManager::Instance()->SetMoneyLp(one.money);
        cook->PayStaffAddDuration(true);
        EXPECT_EQ(cook->staffRemainingDur, one.leftThen) << one.left;
        EXPECT_EQ(GameManager::Instance()->moneyLp(), one.moneyThen) << one.left;
    }
    // The last case left 100 seconds. They must not run down while the venue is closed.
    LanoraManager::Instance()->SetIsLanoraOpen(false);
    Run(2);
    EXPECT_EQ(cook->staffRemainingDur, 100);
    LanoraManager::Instance()->SetIsLanoraOpen(true);
    cook->staffRemainingDur = 0.5f;
    Run(1);
    EXPECT_EQ(cook->State(), StaffFoodStateEnum::IdleInactive);
    GameManager::Instance()->SetMoneyLp(5);
    // Payment brings the cook back at once, with no time passing between the call and the check.
    cook->PayStaffAddDuration(false);
    EXPECT_EQ(cook->State(), StaffFoodStateEnum::Idle);
}

}  // namespace
