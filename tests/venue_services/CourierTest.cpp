#include "TownWorld.h"
#include "interaction/building/BuildItem.h"
#include "venue_services/OnlineDeliveryManager.h"
#include "venue_services/SilambatDeliveryNpcScript.h"

using CourierTest = TownWorld;

TEST_F(CourierTest, BringsAParcelAndLeaves) {
    EnterTown();
    OnlineDeliveryManager::Instance()->AddItemOnDelivery(Asset<BuildSystem::BuildItem>("Build Items/food/soda"), 1);
    Ref<SilambatDeliveryNpcScript> courier;
    ASSERT_TRUE(RunUntil([&] { return bool(courier = Find("Couriers")->GetInChildren<SilambatDeliveryNpcScript>()); }, 5));
    EXPECT_TRUE(courier->boxModel->IsActive());
    ASSERT_TRUE(RunUntil([&] { return !courier->boxModel->IsActive(); }, 60));
    EXPECT_LT(Distance(courier->object()->Position(), Find("Courier delivers")->Position()), 1);
    EXPECT_TRUE(RunUntil([&] { return !courier; }, 60));
}
