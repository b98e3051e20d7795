// From an empty kitchen to a guest who has eaten and paid, in the real town.
#include "TestWorld.h"
#include "core/GameManager.h"
#include "core/LevelXPManager.h"
#include "engine/render/Camera.h"
#include "interaction/PickablesScript.h"
#include "interaction/TriggerEventBaseClass.h"
#include "interaction/generic/OnTriggerGiveItem.h"
#include "persistence/OfflineDataManager.h"
#include "player/PickupPlaceScript.h"
#include "player/PlayerScript.h"
#include "player/controller/Player.h"
#include "venue/LanoraManager.h"
#include "venue/customers/CustomerScript.h"
#include "venue/stations/LanoraTableScript.h"
#include "venue_services/FoodMachineScript.h"
#include "venue_services/LanoraUpgradeManager.h"

namespace {

class KitchenRoadTest : public TestWorld {
  protected:
    void EnterTown() {
        ASSERT_TRUE(world().LoadScene("Town"));
        ASSERT_TRUE(RunUntil([] { return GameManager::Instance()->isFinishLoading; }));
        Run(0.5f);
    }
    Ref<LanoraTableScript> BuildPC() {
        Ref<Object> venue = Find("Venue");
        Ref<Object> table;
        for (const char* part : {"pc-table", "pc-monitor", "pc-keyboard", "pc-mouse", "pc-tower", "pc-chair"}) {
            Vec3 place = !table ? Vec3(2, 0.1f, -4) : part == std::string("pc-chair") ? Vec3(2, 0.1f, -3.4f) : Vec3(2, 0.86f, -4);
            Ref<Object> made = world().Copy(Asset<Template>(std::string("stations/") + part), venue->ToWorld(place),
                                            venue->Rotation(), Find("Placed Things"));
            made->Get<PickablesScript>()->OnPlaced();
            if (!table) table = made;
            Run(0.1f);
        }
        return table->Get<LanoraTableScript>();
    }
};

TEST_F(KitchenRoadTest, AGuestIsServedWhatWasCookedAndPaysForIt) {
    EnterTown();
    GameManager::Instance()->SetMoneyLp(5000);
    LevelXPManager::Instance()->AddXP(2000, false);
    ASSERT_TRUE(LanoraUpgradeManager::Instance()->UnlockRoom(LanoraRoomIDEnum::Lt1Dapur));
    Run(12);  // the door opens, and the player stands before it
    EXPECT_LT(Distance(Gaitwork::Player::Instance()->object()->Position(), Find("Before Kitchen")->Position()), 1.5f);

    Ref<LanoraTableScript> pc = BuildPC();
    ASSERT_TRUE(RunUntil([&] { return pc->State() == PCState::WaitBilling; }, 120));
    Ref<CustomerScript> guest = pc->Customer();
    guest->chanceToOrderFood = 101;
    guest->percentageChanceKabur = 0;
    guest->foodOrderRandomDelay = {1, 1};
    guest->foodToOrder.resize(1);
    guest->foodToOrder[0].buildItem = Asset<BuildSystem::BuildItem>("Build Items/food/mineral-water");
    guest->foodToOrder[0].amountOrderedRandom = {1, 1};
    pc->AcceptBilling();
    ASSERT_TRUE(RunUntil([&] { return guest->IsOrderingFood(); }, 20));

    FoodMachinesManager::Instance()->foodMachineList[0].upgradeTiers[0].foodPrice = 1000;
    Ref<FoodMachineScript> water = The<FoodMachineScript>("Water Dispenser 1");
    water->interactables[0].interactactionTrigger->Get<TriggerEventBaseClass>()->Execute();
    auto dish = [&]() -> Ref<PickablesScript> {
        for (const Ref<PickablesScript>& thing : world().FindAll<PickablesScript>()) {
            if (thing->itemToPlace && thing->itemToPlace->itemID == "mineral-water") return thing;
        }
        return nullptr;
    };
    ASSERT_TRUE(RunUntil([&] { return bool(dish()); }, 20));
    Ref<Object> eyes = Gaitwork::Player::Instance()->playerCamera->object();
    dish()->object()->SetPosition(eyes->Position() + eyes->Forward() - kUp * 0.1f);
    Run(0.2f);
    Ref<PickupPlaceScript> hand = PlayerScript::Instance()->pickupScript;
    hand->TryPickupOrPlace();
    Run(0.5f);
    ASSERT_TRUE(hand->GetCurrHeldItem());
    guest->giveItemInteraction->Execute();
    EXPECT_FALSE(guest->IsOrderingFood());
    EXPECT_FALSE(hand->GetCurrHeldItem());

    float money = GameManager::Instance()->moneyLp();
    ASSERT_TRUE(RunUntil([&] { return guest->State() == CustomerState::NungguBayar; }, 200));
    guest->OnInteractAcceptBayar();
    float paid = GameManager::Instance()->moneyLp() - money;
    EXPECT_GT(paid, 1000 * CustomerScript::kFoodFactor * CustomerScript::kIncomeFactor) << "play and food";

    OfflineDataManager::Instance()->SaveAllData(true, false, false);
    Restart();
    EnterTown();
    EXPECT_TRUE(LanoraUpgradeManager::Instance()->IsRoomUnlocked(LanoraRoomIDEnum::Lt1Dapur));
    EXPECT_FALSE(Find("Kitchen Closed")->IsActive());
}

}  // namespace
