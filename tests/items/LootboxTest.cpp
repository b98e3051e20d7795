/*
 * Plays the loot box shop through the tablet and checks the draw behind it. A purchase takes the
 * money and puts the prize into the bag at once; the reel and the window that follow only show it.
 * While the reel runs the player can neither leave nor buy again. OpenShop has to come before a
 * purchase, as it also sets shop.
 */
#include "engine/Random.h"
#include "engine/input/Input.h"
#include "engine/ui/Image.h"
#include "engine/ui/Rect.h"
#include "game/GameInputManager.h"
#include "interaction/building/BuildItem.h"
#include "items/InventoryManager.h"
#include "items/lootbox/CaseItemBase.h"
#include "items/lootbox/LootboxController.h"
#include "items/rewards/ClaimRewardScript.h"
#include "ui/TabletWorld.h"

namespace {

using Bag = InventoryManager::InventoryTypeEnum;

/// The shop for loot boxes on the tablet, as the player holds it. It begins with a box for 300 Lp.
class LootboxTest : public TabletWorld {
  protected:
    void OpenShop() {
        for (const char* control : {"Tablet button", "Store app", "Loot box tab"}) Tap(control);
        shop = Part("Loot boxes")->Get<LootboxController>();
    }
    void Buy(const char* button) {
        Tap(button);
        Tap("Buy question/Window/Buttons/Yes");
    }
    // Presses the tablet's off button for real, so when this answers true the tablet has been
    // closed.
    bool CanLeave() {
        Ui::Tap(Part("Operator/Off"));
        Frame(30);
        return !screens->IsScreenOpen();
    }
    int Carried() {
        int items = 0;
        for (const ItemDataRuntime& slot : InventoryManager::Instance()->GetListInventory(Bag::GlobalBag)) {
            items += !slot.IsEmpty();
        }
        return items;
    }
    /// The card of the reel that lies under its middle.
    Asset<Sprite> UnderPointer() {
        // A card is under the pointer when the middle of the reel lies between its left and right
        // edge. Cards switched off are passed over; a gap gives an empty sprite.
        float middle = Rect::Of(*Part("Loot boxes/Right/Reel")).WorldCenter().x;
        for (Object* card : Part("Loot boxes/Right/Reel/Strip")->Children()) {
            if (!card->IsActive()) continue;
            std::array<Vec3, 4> corners = Rect::Of(*card).WorldCorners();
            if (corners[0].x < middle && middle < corners[2].x) return card->Get<CaseItemBase>()->itemIcon->sprite;
        }
        return {};
    }

    Ref<LootboxController> shop;
};

TEST_F(LootboxTest, GroupsAreDrawnByWeight) {
    CaseConfig box;
    for (int weight : {7, 0, 3}) {
        box.probabilityGroups.emplace_back();
        box.probabilityGroups.back().probability = weight;
        box.probabilityGroups.back().items = {RewardData({0, 99}, RewardTypeEnum::Lp, 1)};
    }
    box.BuildItemList();
    // Weights 7, 0 and 3 add up to 10, so the third group has 3 / 10, or 30 percent.
    EXPECT_FLOAT_EQ(box.ItemList()[2].ProbabilityInheritedFromGroup, 30);
    // A fixed seed gives the same draws on each run.
    Random::Seed(1);
    int drawn[3]{};
    for (int i = 0; i < 10000; ++i) ++drawn[box.SelectRandomGroupWithProbabilities()];
    EXPECT_NEAR(drawn[0], 7000, 200);
    EXPECT_EQ(drawn[1], 0);
    log::Capture log;
    box.probabilityGroups.clear();
    EXPECT_EQ(box.SelectRandomGroupWithProbabilities(), -1);
}

TEST_F(LootboxTest, WhatIsOnSaleCanBeWonAndShown) {
    int boxes = 0;
    for (const std::string& path : Assets::List("lootboxes", ".json")) {
        SCOPED_TRACE(path);
        auto box = std::dynamic_pointer_cast<CaseConfig>(Assets::LoadData(path));
        if (!box) continue;  // a shop
        ++boxes;
        EXPECT_FALSE(box->fillerItems.empty());
        for (const ProbabilityGroup& group : box->probabilityGroups) EXPECT_FALSE(group.items.empty());
        for (const std::vector<RewardData>& list : {box->ItemList(), box->fillerItems}) {
            for (const RewardData& reward : list) EXPECT_TRUE(reward.spriteImg()) << reward.RewardID;
        }
    }
    // Without this the test would pass if no box was found at all.
    EXPECT_GT(boxes, 0);
}

TEST_F(LootboxTest, TheReelStopsAtWhatWasWon) {
    game->SetMoneyLp(1000);
    OpenShop();
    Buy("Buy one");
    EXPECT_EQ(game->moneyLp(), 700);
    ASSERT_EQ(Carried(), 1) << "given before the reel stops";
    EXPECT_FALSE(CanLeave());
    EXPECT_FALSE(Ui::Tap(Part("Sale tab")));
    // Called directly, past the blocked buttons: the shop itself has to turn down a second
    // purchase.
    shop->TryBuy(1);
    EXPECT_EQ(Carried(), 1) << "one purchase at a time";
    Run(6);
    Asset<Sprite> won = InventoryManager::Instance()->GetItemRuntime(0, Bag::GlobalBag)->ItemData->ItemSprite();
    EXPECT_EQ(UnderPointer(), won);
    Tap("Won/Window/Claim");
    EXPECT_TRUE(CanLeave());
}

TEST_F(LootboxTest, TenAreShownOneByOne) {
    // One Lp short of ten times 300, which must refuse all ten instead of selling nine.
    game->SetMoneyLp(2999);
    OpenShop();
    Buy("Buy ten");
    EXPECT_EQ(Carried(), 0) << "ten cost 3000";
    game->SetMoneyLp(3000);
    int slots = InventoryManager::Instance()->SaveListItemSlotAmount(Bag::GlobalBag);
    // Brings the bag to exactly nine slots, whatever its size was; the difference may be negative.
    InventoryManager::Instance()->AddSlotAmount(9 - slots, Bag::GlobalBag);
    Buy("Buy ten");
    EXPECT_EQ(Carried(), 0) << "no room for the tenth";
    InventoryManager::Instance()->AddSlotAmount(1, Bag::GlobalBag);
    Buy("Buy ten");
    EXPECT_EQ(Carried(), 10);
    EXPECT_EQ(game->moneyLp(), 0);
    Run(4);
    EXPECT_TRUE(Part("Won")->IsActive());
    // Some of the ten are still to be shown, so the prizes cannot be claimed yet.
    EXPECT_FALSE(Part("Won/Window/Claim")->IsActive());
    Run(20);
    Tap("Won/Window/Claim");
    EXPECT_TRUE(CanLeave());
}

TEST_F(LootboxTest, EscapeLeavesTheQuestionBeforeTheShop) {
    game->SetMoneyLp(1000);
    OpenShop();
    Tap("Buy one");
    // One press closes one window, the question first; the tablet must stay open below both.
    for (const char* window : {"Buy question", "Exclusive store"}) {
        EXPECT_TRUE(Part(window)->IsActive()) << window;
        Input::PressKey(Key::Escape);
        Frame(60);
        EXPECT_FALSE(Part(window)->IsActive()) << window;
    }
    EXPECT_TRUE(screens->IsScreenOpen()) << "the tablet itself";
}

TEST_F(LootboxTest, NothingWonIsLostWhenTheGameEndsMeanwhile) {
    game->SetMoneyLp(1000);
    OpenShop();
    Buy("Buy one");
    // The game ends without waiting for the reel, so both the prize and the payment must have been
    // saved by then.
    Restart();
    Begin();
    EXPECT_EQ(Carried(), 1);
    EXPECT_EQ(game->moneyLp(), 700);
}

TEST_F(LootboxTest, WhoIsTakenAwayFromTheReelCanLeaveAndPlayAgain) {
    game->SetMoneyLp(1000);
    OpenShop();
    Buy("Buy one");
    // This closes the tablet although the reel still runs. Escape must work again afterwards, and
    // no old prize window may be waiting when the tablet is reopened.
    screens->CloseCurrOpenedScreen();
    Run(6);
    EXPECT_FALSE(GameInputManager::Instance()->IsEscapeDisabled());
    screens->OpenTablet(false);
    Run(0.5f);
    EXPECT_FALSE(Part("Won")->IsActive());
    Buy("Buy one");
    EXPECT_EQ(Carried(), 2);
}

}  // namespace
