/*
 * Orders a can of soda through OnlineDeliveryManager and follows the courier who brings it, from
 * his appearance under "Couriers" until he is gone. Each test enters the town, orders, then waits
 * for game state with time limits in seconds. The manager is shared, so its pickup count can still
 * be read after a save and reload. A courier reference that turns null shows that he has left the
 * world.
 */
#include "TownWorld.h"
#include "characters/Walker.h"
#include "engine/navigation/NavAgent.h"
#include "interaction/building/BuildItem.h"
#include "venue_services/OnTriggerSilambatNPC.h"
#include "venue_services/OnlineDeliveryManager.h"
#include "venue_services/SilambatDeliveryNpcScript.h"

namespace {

class CourierTest : public TownWorld {
  protected:
    void Order() { OnlineDeliveryManager::Instance()->AddItemOnDelivery(Asset<BuildSystem::BuildItem>("Build Items/food/soda"), 22); }
    Ref<SilambatDeliveryNpcScript> Comes() {
        Ref<SilambatDeliveryNpcScript> courier;
        // The search result is assigned inside the condition, so the wait ends with the courier
        // already held. After 5 seconds without one, null comes back.
        RunUntil([&] { return bool(courier = Find("Couriers")->GetInChildren<SilambatDeliveryNpcScript>()); }, 5);
        return courier;
    }
};

TEST_F(CourierTest, BringsAParcelWhenItIsDueAndLeaves) {
    EnterTown();
    Order();
    Ref<SilambatDeliveryNpcScript> courier = Comes();
    ASSERT_TRUE(courier);
    EXPECT_TRUE(courier->boxModel->IsActive());
    ASSERT_TRUE(RunUntil([] { return OnlineDeliveryManager::Instance()->ItemReadyToPickup() == 1; }, 40));
    EXPECT_LT(Distance(courier->object()->Position(), Find("Courier delivers")->Position()), 6) << "in time";
    EXPECT_TRUE(courier->boxModel->IsActive());
    courier->object()->GetInChildren<OnTriggerSilambatNPC>()->Execute();
    Run(0.5f);
    EXPECT_TRUE(Part("Take all")->IsActive()) << "what he brings can be taken from him";
    GameUIScreensManager::Instance()->CloseCurrOpenedScreen();
    ASSERT_TRUE(RunUntil([&] { return !courier->boxModel->IsActive(); }, 60));
    EXPECT_LT(Distance(courier->object()->Position(), Find("Courier delivers")->Position()), 1);
    EXPECT_TRUE(RunUntil([&] { return !courier; }, 60));
}

TEST_F(CourierTest, WhoCannotGetOnTurnsBackAndIsGoneInTheEnd) {
    EnterTown();
    Order();
    Ref<SilambatDeliveryNpcScript> courier = Comes();
    ASSERT_TRUE(courier);
    // Both speeds have to be zeroed, as walker and agent each keep their own.
    courier->Get<Walker>()->walkSpeed = courier->Get<NavAgent>()->speed = 0;
    EXPECT_TRUE(RunUntil([&] { return !courier; }, 20));
}

TEST_F(CourierTest, DoesNotBringAgainWhatLayThereWhenTheGameWasLeft) {
    EnterTown();
    Order();
    ASSERT_TRUE(Comes());
    // The parcel must be lying there before the save, or the reload would prove nothing.
    Run(22);
    SaveAndComeBack();
    ASSERT_EQ(OnlineDeliveryManager::Instance()->ItemReadyToPickup(), 1);
    EXPECT_FALSE(Comes());
}

}  // namespace
