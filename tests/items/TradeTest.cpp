/*
 * Checks the places where money and things change hands: a display, an unlock, the box that sells,
 * the machine for coins, and rewards. The fixture waits for loading and sets the LP to zero, so
 * every test can count on exact sums. A test makes only the objects it needs, sets them off
 * directly, without a player walking up to them, and then reads money, bags and deliveries back
 * from the managers.
 */
#include "TestWorld.h"
#include "core/GameManager.h"
#include "core/LevelXPManager.h"
#include "engine/physics/Collider.h"
#include "interaction/PickablesScript.h"
#include "interaction/building/BuildItem.h"
#include "items/InventoryManager.h"
#include "items/RewardData.h"
#include "items/trade/AtmUiScreen.h"
#include "items/trade/DestroyBuildItemScript.h"
#include "items/trade/OnTriggerBuyBuildItem.h"
#include "items/trade/OnTriggerBuyUnlock.h"
#include "items/trade/OnTriggerSellRecycleItem.h"
#include "persistence/OfflineDataManager.h"
#include "player/PickupPlaceScript.h"
#include "player/PlayerScript.h"
#include "ui/PopupTextManager.h"
#include "ui/Told.h"
#include "venue_services/OnlineDeliveryManager.h"

namespace {

using Type = InventoryManager::InventoryTypeEnum;
using Item = Asset<BuildSystem::BuildItem>;

class TradeTest : public TestWorld {
  protected:
    Ref<GameManager> game;
    // Made with the fixture itself, so it is there before SetUp starts the loading.
    Ref<InventoryManager> bags = Make<InventoryManager>("Bags");

    void SetUp() override {
        OfflineDataManager::Instance();
        game = GameManager::Instance();
        ASSERT_TRUE(RunUntil([&] { return game->isFinishLoading; }));
        // Only after loading has ended, or the loaded sum could take the place of this one.
        game->SetMoneyLp(0);
    }
    // Makes an item in memory, without a file, and fills in only the first of its prices.
    static Item NewItem(float buy, float sell, MoneyType sellIn = MoneyType::Lp) {
        auto item = std::make_shared<BuildSystem::BuildItem>();
        item->itemID = "thing";
        item->_itemPrices[0].buyPriceProtected = buy;
        item->_itemPrices[0].sellPriceProtected = sell;
        item->_itemPrices[0].moneyTypeSell = sellIn;
        return Item(item);
    }
};

TEST_F(TradeTest, AThingOnDisplayIsPaidOnlyWhenItCanBeCarried) {
    auto display = Make<OnTriggerBuyBuildItem>("Display");
    display->_item = NewItem(100, 40);
    display->appliedItemProperty = "new";
    game->SetMoneyLp(99);
    display->Execute();
    EXPECT_TRUE(WasToldThat("popup-no-money"));
    game->SetMoneyLp(250);
    display->Execute();
    EXPECT_EQ(game->moneyLp(), 150);
    EXPECT_EQ(bags->GetItemRuntime(0, Type::Hand)->ItemProperties, "new");
    // A hundred is more than either list can hold, so both are full, however many slots they have.
    // The display then has nowhere to put its thing and must leave the 150 alone.
    for (Type list : {Type::Hand, Type::GlobalBag}) bags->AddItem(NewItem(1, 1), list, ItemSourceChangeEnum::System, 100);
    display->Execute();
    EXPECT_TRUE(WasToldThat("popup-inventory-full"));
    EXPECT_EQ(game->moneyLp(), 150);
}

// A thing that sells for more than it costs would be a source of endless money, so its value falls
// to a tenth of the buying price: bought at 100 and sold at 150, it brings 10. A selling price up
// to the buying price stays as it is.
TEST_F(TradeTest, SellingNeverPaysMoreThanATenthOfADearerPrice) {
    // The first entry names its type because the bare braces after it take theirs from it.
    for (auto [buy, sell, value] : {std::array{100.f, 150.f, 10.f}, {100, 80, 80}, {100, 100, 100}}) {
        EXPECT_FLOAT_EQ(NewItem(buy, sell)->ItemPrice().SellValue(), value);
    }
    EXPECT_EQ(NewItem(100, 150, MoneyType::Coin)->ItemPrice().SellValue(), 150) << "another kind of money";
}

TEST_F(TradeTest, AnUnlockIsBoughtOnceAndForGood) {
    Build(R"([{"name": "Door", "BoxCollider": {}, "OnTriggerBuyUnlock": {"unlockableID": "cellar", "price": 500,
               "activeBeforeUnlocked": ["Lock"], "activeAfterUnlocked": ["Cellar"]}}, {"name": "Lock"}, {"name": "Cellar"}])");
    auto door = The<OnTriggerBuyUnlock>("Door");
    Frame(3);
    EXPECT_FALSE(Find("Cellar")->IsActive());
    game->SetMoneyLp(499.9f);
    door->Execute();
    EXPECT_TRUE(Find("Lock")->IsActive());
    game->SetMoneyLp(1000);
    door->Execute();
    // There are still 500 LP left, enough to pay again, so the unchanged sum shows that the second
    // call is refused and not merely too dear.
    door->Execute();
    EXPECT_EQ(game->moneyLp(), 500);
    EXPECT_FALSE(Find("Lock")->IsActive());
    EXPECT_TRUE(Find("Cellar")->IsActive());
    EXPECT_FALSE(door->Get<BoxCollider>()->IsEnabled());
    // Another one of that id, as after the scene was loaded again.
    Build(R"([{"name": "Door 2", "OnTriggerBuyUnlock": {"unlockableID": "cellar", "activeBeforeUnlocked": ["Lock 2"]}}, {"name": "Lock 2"}])");
    Frame(3);
    // Nobody has used this second door. Its lock goes by the id alone, so the unlock must be kept
    // outside the door that was paid for.
    EXPECT_FALSE(Find("Lock 2")->IsActive());
}

TEST_F(TradeTest, WhatFallsIntoTheBoxIsSoldButNotWhatMustStay) {
    auto box = Make<DestroyBuildItemScript>("Box");
    box->_isSellItem = true;
    // Hands a thing's collider to the box, as if it had fallen in, and tells whether the thing is
    // still there afterwards. The reference turns false once its object is destroyed.
    auto fall = [&](bool mayGo) {
        auto thing = Make<PickablesScript>("Thing");
        thing->itemToPlace = NewItem(100, 7, MoneyType::Ticket);
        thing->isNotDestroyable = !mayGo;
        box->DestroyItem(thing->object()->Add<BoxCollider>());
        return bool(thing);
    };
    EXPECT_TRUE(fall(false));
    EXPECT_EQ(game->moneyTicket(), 0);
    EXPECT_FALSE(fall(true));
    // The selling price of 7 is below the buying price of 100, so it is paid in full, and in
    // tickets, since that is the money it sells in.
    EXPECT_EQ(game->moneyTicket(), 7);
}

TEST_F(TradeTest, TheMachineChangesCoins) {
    Build(R"([{"template": "ui/canvas", "children": [{"template": "screens/atm"}]}])");
    auto atm = The<AtmUiScreen>("Canvas/ATM");
    game->SetMoneyCoin(120);
    atm->OpenMenu();
    auto type = [&](std::initializer_list<const char*> keys) {
        for (const char* key : keys) atm->OnClickInput(key);
    };
    // Zeros in front are dropped, so this is 5 coins, and at ten LP for a coin the other label
    // shows 50.
    type({"0", "0", "5"});
    EXPECT_EQ(atm->coinText->text, "5");
    EXPECT_EQ(atm->lpText->text, "50");
    atm->OnClickClear();
    atm->OnClickConvert();
    EXPECT_TRUE(atm->noMoneyPopup->object()->IsActive()) << "nothing was typed";
    type({"1", "2", "1"});
    atm->OnClickConvert();
    EXPECT_FALSE(atm->confirmPopup->object()->IsActive()) << "one coin too many";
    // Clear takes away only the last digit: 121 becomes 12, and the zero typed next makes it 120,
    // which is all the coins there are.
    atm->OnClickClear();
    type({"0"});
    atm->OnClickConvert();
    atm->OnClickOkConvert();
    // The second OK must change nothing: the 120 coins have already become 1200 LP.
    atm->OnClickOkConvert();
    EXPECT_EQ(game->moneyCoin(), 0);
    EXPECT_EQ(game->moneyLp(), 1200);
    EXPECT_EQ(atm->playerLpText->text, "1.200");
    // The eleventh key is ignored. The ten digits make 1234567890, and the nearest float to that
    // is 1234567936, since floats of this size lie 128 apart.
    type({"1", "2", "3", "4", "5", "6", "7", "8", "9", "0", "1"});
    EXPECT_EQ(atm->coinText->text, "1.234.567.936") << "ten digits, as near as money is counted";
}

TEST_F(TradeTest, RewardsGiveMoneyThingsAndDeliveries) {
    RewardData({0, 9999}, RewardTypeEnum::Coin, 5).ReceiveReward(false);
    EXPECT_EQ(game->moneyCoin(), 5);
    // The amount is cut and not rounded, so 2.9 gives two stools.
    RewardData({0, 9999}, RewardTypeEnum::Item, 2.9f, "stool").ReceiveReward(false);
    EXPECT_EQ(bags->GetItemStock("stool", Type::GlobalBag), 2);
    RewardData({0, 9999}, RewardTypeEnum::SiLambat, 1, "football").ReceiveReward(false);
    auto deliveries = OnlineDeliveryManager::Instance();
    ASSERT_EQ(deliveries->DeliveryList().size(), 1u);
    // The id is noted now, because a claimed delivery leaves the list and could not be looked up
    // there afterwards.
    int64_t football = deliveries->DeliveryList()[0].id;
    EXPECT_FALSE(deliveries->ClaimItem(football)) << "still on its way";
    Run(1.1f);
    EXPECT_TRUE(deliveries->ClaimItem(football));
    EXPECT_FALSE(deliveries->ClaimItem(football));
    EXPECT_EQ(bags->GetItemStock("football", Type::Hand), 1);
    // Fills the hand, so that from here on only the bag can take anything.
    bags->AddItem(NewItem(1, 1), Type::Hand, ItemSourceChangeEnum::System, 100);

    int room = 0;
    for (const ItemDataRuntime& slot : bags->GetListInventory(Type::GlobalBag)) room += slot.IsEmpty();
    // Two more than the bag has room for. Each of the two becomes a delivery of its own, and the
    // football is already off the list, so the list holds two.
    RewardData({0, 9999}, RewardTypeEnum::Item, float(room + 2), "stool").ReceiveReward(false);
    EXPECT_TRUE(bags->CheckInventoryIsFull(Type::GlobalBag));
    EXPECT_EQ(deliveries->DeliveryList().size(), 2u) << "the courier keeps what found no room";
    Run(1.1f);
    // Makes room for one stool. The first claim uses it up, so the second has to fail and leave
    // its delivery on the list.
    bags->DestroyItem("stool", Type::GlobalBag, ItemSourceChangeEnum::System);
    EXPECT_TRUE(deliveries->ClaimItem(deliveries->DeliveryList()[0].id));
    EXPECT_FALSE(deliveries->ClaimItem(deliveries->DeliveryList()[0].id)) << "it stays when the bag is full";
    // Must exist before the reward is given, so that it can catch the message about the unknown
    // id.
    log::Capture log;
    RewardData({0, 9999}, RewardTypeEnum::Item, 1, "no such thing").ReceiveReward(false);
    EXPECT_TRUE(log.Has("no such thing"));
}

}  // namespace
