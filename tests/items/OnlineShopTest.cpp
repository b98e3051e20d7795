// Things ordered on the operator's screen, and taken from the box that the courier fills.
#include "TownWorld.h"
#include "core/LevelXPManager.h"
#include "engine/ui/Text.h"
#include "interaction/building/BuildItem.h"
#include "items/InventoryManager.h"
#include "items/shop/OnlineShopEntry.h"
#include "items/shop/OnlineShopScreen.h"
#include "player/PlayerScript.h"
#include "quests/QuestManager.h"
#include "ui/Told.h"
#include "venue_services/OnTriggerSilambatNPC.h"
#include "venue_services/OnlineDeliveryManager.h"

namespace {

// Starts every test on the tablet with 1000 LP and the shop already tapped open. The half second
// after OpenTablet gives the tablet time to open, because the tap needs the app's button to be
// there.
class OnlineShopTest : public TownWorld {
  protected:
    void SetUp() override {
        EnterTown();
        game = GameManager::Instance();
        game->SetMoneyLp(1000);
        GameUIScreensManager::Instance()->OpenTablet(true);
        Run(0.5f);
        Tap("Parts shop app");
    }
    const std::string first = "Parts shop/Content/Goods/View/Content/Offer/";
    // Adds to the amount that already stands on the offer and then taps Order. Nothing is paid
    // here: this leads to the question, or to the no-money panel when the sum is too high.
    void Order(int amount) {
        for (int i = 0; i < amount; ++i) Tap(first + "More");
        Tap(first + "Order");
    }
    std::string TextOf(const std::string& path) { return Part(path)->Get<Text>()->text; }
    static const std::vector<ItemOnDeliveryContainer>& Coming() { return OnlineDeliveryManager::Instance()->DeliveryList(); }
    Ref<GameManager> game;
};

// With the reduction at 20, one piece costs 144, so three cost 432 and leave 568 of the 1000.
TEST_F(OnlineShopTest, EachThingOfAnOrderComesByItselfAndOnlyWhatIsPaidComes) {
    PlayerScript::Instance()->buyPricePickableReductionSkillBuff = 20;
    Tap(first + "Less");
    Tap(first + "Order");
    EXPECT_FALSE(Part("Parts shop/Order question")->IsActive()) << "none is no order";
    Order(3);
    EXPECT_EQ(TextOf("Parts shop/Order question/Window/Total/Label"), "432");
    Tap("Parts shop/Order question/Window/Buttons/No");
    EXPECT_EQ(game->moneyLp(), 1000);
    // No keeps the chosen amount, so Order alone asks about the same three again.
    Tap(first + "Order");
    int paid = 0;
    Part("Parts shop")->Get<OnlineShopScreen>()->onPaid.Add(game.Get(), [&] { ++paid; });
    Tap("Parts shop/Order question/Window/Buttons/Yes");
    EXPECT_EQ(game->moneyLp(), 568);
    EXPECT_EQ(paid, 1);
    // Three pieces become three entries with a duration each, not one entry with an amount of
    // three.
    ASSERT_EQ(Coming().size(), 3u);
    EXPECT_EQ(Coming()[0].deliveryDuration, 60);
    EXPECT_EQ(TextOf(first + "Amount"), "0");
    // Four would cost 576, which is more than the 568 left, so the question is not even asked.
    Order(4);
    EXPECT_TRUE(Part("Parts shop/No money")->IsActive());
    Tap("Parts shop/No money/Window/OK");
    // Back to three, or 432, which can be paid. The question opens, and the money has to be looked
    // at once more when Yes is tapped.
    Tap(first + "Less");
    Tap(first + "Order");
    game->SetMoneyLp(10);  // gone while the question was open
    Tap("Parts shop/Order question/Window/Buttons/Yes");
    EXPECT_TRUE(WasToldThat("popup-no-money"));
    EXPECT_EQ(Coming().size(), 3u);
    EXPECT_EQ(paid, 1);
}

TEST_F(OnlineShopTest, ALevelOpensMoreOfTheShop) {
    Ref<Object> wide = Part("Parts shop/Content/Goods/View/Content")->Child(1);
    EXPECT_TRUE(wide->Find("Locked")->IsActive());
    LevelXPManager::Instance()->currPlayerLevel = 3;
    // The level is set directly in its field, so the lock is looked at only after the shop was
    // closed and opened again.
    Tap("Parts shop/Close");
    Tap("Parts shop app");
    EXPECT_FALSE(wide->Find("Locked")->IsActive());
}

TEST_F(OnlineShopTest, WhatHasArrivedMovesOverAndIsTakenAsFarAsTheBagHasRoom) {
    Order(3);
    Tap("Parts shop/Order question/Window/Buttons/Yes");
    Tap("Off");
    Run(0.5f);
    The<OnTriggerSilambatNPC>("Parcel Box")->Execute();
    Run(0.5f);
    Ref<Object> coming = Part("On the way/List/View/Content"), here = Part("Arrived/List/View/Content");
    EXPECT_EQ(coming->ChildCount(), 3);
    EXPECT_TRUE(Part("Hurry")->IsActive());
    // Each parcel was ordered with a duration of 60, so this brings all three to their end at
    // once.
    OnlineDeliveryManager::Instance()->ReduceAllDuration(60);
    Frame(3);
    EXPECT_EQ(here->ChildCount(), 3);
    EXPECT_FALSE(Part("Hurry")->IsActive());

    Ref<InventoryManager> bags = InventoryManager::Instance();
    constexpr auto kBag = InventoryManager::InventoryTypeEnum::GlobalBag;
    // Counts the empty slots, so that the next step can leave exactly two of them: with 24 empty,
    // 22 things go in.
    int room = 0;
    for (const ItemDataRuntime& slot : bags->GetListInventory(kBag)) room += slot.IsEmpty();
    bags->AddItem(Coming()[0].item, kBag, ItemSourceChangeEnum::System, room - 2);
    constexpr auto kHand = InventoryManager::InventoryTypeEnum::Hand;
    // The hand is filled as well, or the third parcel would find a place there. Two of the three
    // go into the bag and one stays in the box, which is why both messages are told.
    bags->AddItem(Coming()[0].item, kHand, ItemSourceChangeEnum::System, bags->MaxHandItemAmount());
    Tap("Take all");
    EXPECT_EQ(Coming().size(), 1u);
    EXPECT_EQ(here->ChildCount(), 1);
    EXPECT_TRUE(WasToldThat("bought-into-bag"));
    EXPECT_TRUE(WasToldThat("popup-inventory-full"));
}

}  // namespace
