/*
 * Builds small scenes from JSON and checks components that hand out a reward, take money, open by
 * the clock or accept an item from the player's hand. The tests call the components' methods
 * directly and then read the shared state that these change: the money in GameManager, the bag in
 * InventoryManager, a collider or an object's active flag. With the first fixture the scene is
 * built before Begin(), which waits for loading to end, so money is read and set after that. The
 * item test runs on PlayerWorld instead, because it needs a player whose hand can hold something.
 */
#include "core/GameManager.h"
#include "engine/physics/Collider.h"
#include "events/DayNightManager.h"
#include "interaction/generic/GenericInteractEventScript.h"
#include "interaction/generic/OnTriggerGiveItem.h"
#include "interaction/generic/OnTriggerPayMoney.h"
#include "interaction/building/BuildItem.h"
#include "items/InventoryManager.h"
#include "persistence/OfflineDataManager.h"
#include "player/PickupPlaceScript.h"
#include "player/PlayerScript.h"
#include "player/PlayerWorld.h"
#include "ui/PopupTextManager.h"

using Bag = InventoryManager::InventoryTypeEnum;

class GenericInteractablesTest : public TestWorld {
  protected:
    void Begin() {
        GameManager::Instance();
        OfflineDataManager::Instance();
        ASSERT_TRUE(RunUntil([] { return GameManager::Instance()->isFinishLoading; }));
        Frame(2);
    }
};

TEST_F(GenericInteractablesTest, SomethingHiddenIsFoundOnce) {
    // The reward has two parts, stools that need room and money that doesn't, so a refusal has to
    // hold back both.
    const char* treasure = R"([{"name": "Treasure", "GenericInteractOnlyOneTimeScript": {"easterEggID": "duck", "rewardData": [
        {"RewardType": "Item", "RewardID": "stool", "RewardAmount": 2}, {"RewardType": "Lp", "RewardAmount": 70}]}}])";
    Build(treasure);
    Begin();
    Ref<InventoryManager> bag = InventoryManager::Instance();
    Asset<BuildSystem::BuildItem> ball("Build Items/furniture/football");
    while (!bag->CheckInventoryIsFull(Bag::GlobalBag, 2)) bag->AddItem(ball);  // room for one
    float money = GameManager::Instance()->moneyLp();
    Ref<GenericInteractOnlyOneTimeScript> find = The<GenericInteractOnlyOneTimeScript>("Treasure");
    find->Execute();
    EXPECT_TRUE(find->object()->IsActive()) << "no room in the bag";
    EXPECT_EQ(GameManager::Instance()->moneyLp(), money);

    // One football less makes the second place that the stools need, and the same find now
    // succeeds.
    bag->DestroyItem("football", Bag::GlobalBag, ItemSourceChangeEnum::System);
    find->Execute();
    EXPECT_FALSE(find->object()->IsActive());
    EXPECT_EQ(GameManager::Instance()->moneyLp(), money + 70);
    EXPECT_EQ(bag->GetItemStock("stool", Bag::GlobalBag), 2);
    // The object is inactive by now; using it again must not pay another 70.
    find->Execute();
    EXPECT_EQ(GameManager::Instance()->moneyLp(), money + 70);

    // The new object has the same easterEggID, so the find has to be remembered outside the object
    // that was destroyed.
    find->object()->Destroy();
    Build(treasure);
    Frame(3);
    EXPECT_FALSE(Find("Treasure")->IsActive()) << "it was found before";
}

TEST_F(GenericInteractablesTest, MoneyIsTakenToTheLastCoin) {
    Build(R"([{"name": "Box", "OnTriggerPayMoney": {"payNeeded": 50}}])");
    Begin();
    Ref<GameManager> game = GameManager::Instance();
    // One coin short takes nothing, not even a part; exactly 50 is enough and leaves 0.
    for (auto [has, left] : {std::pair{49.f, 49.f}, {50.f, 0.f}}) {
        game->SetMoneyLp(has);
        The<OnTriggerPayMoney>("Box")->CheckAndPayMoney();
        EXPECT_EQ(game->moneyLp(), left);
    }
}

TEST_F(GenericInteractablesTest, APlaceIsOpenAtItsHours) {
    Build(R"([{"name": "Clock", "DayNightManager": {}},
              {"name": "Ghost hour", "BoxCollider": {"isTrigger": true},
               "GenericOnTriggerEnterEventScript": {"isAvailableAllTheTime": false, "timeStartAvailable": 20, "timeStopAvailable": 4}}])");
    Begin();
    Ref<DayNightManager> clock = The<DayNightManager>("Clock");
    // The opening runs over midnight: open from 20 on or before 4. The start belongs to it (20 is
    // open), the end doesn't (3.9 is open, 4 is closed).
    for (auto [hour, open] : {std::pair{19.9f, false}, {20.f, true}, {0.f, true}, {3.9f, true}, {4.f, false}, {12.f, false}}) {
        clock->timeOfDay = hour;
        // The event is raised by hand after the field is set, so both agree. int(hour) cuts 19.9
        // to 19; the last argument keeps the fraction.
        clock->timeChanged(int(hour), 0, hour);
        EXPECT_EQ(The<Collider>("Ghost hour")->IsEnabled(), open) << hour;
    }
}

class GiveItemTest : public PlayerWorld {};

TEST_F(GiveItemTest, TakesOnlyTheRightThing) {
    Build(R"([{"name": "Beggar", "OnTriggerGiveItem": {"requiredItems": ["Build Items/furniture/football"]}}])");
    Ref<InventoryManager> bag = InventoryManager::Instance();
    // Empties the hand before the player enters, so that the first CheckItem() sees nothing held.
    bag->LoadListItem(Bag::Hand, {});
    Enter();
    Ref<OnTriggerGiveItem> beggar = The<OnTriggerGiveItem>("Beggar");
    EXPECT_FALSE(beggar->CheckItem());
    // Puts the item into hand slot 0, gives it half a second to be held, then offers it. True
    // means that the hand is empty afterwards, so the item was taken.
    auto give = [&](const std::string& id) {
        auto item = Assets::Load<BuildSystem::BuildItem>("Build Items/furniture/" + id);
        bag->AddItemToSlot(Asset<BuildSystem::BuildItem>(item), 0, "", Bag::Hand, ItemSourceChangeEnum::System);
        Run(0.5f);
        beggar->CheckAndGiveItem();
        return !PlayerScript::Instance()->pickupScript->GetCurrHeldItem();
    };
    EXPECT_FALSE(give("stool"));
    EXPECT_TRUE(give("football"));
    // The same football was accepted a moment ago; the required property alone makes the
    // difference.
    beggar->requiredItemProperties = {"signed"};
    EXPECT_FALSE(give("football")) << "this one has no state at all";
}
