/*
 * Drives the player's hand and compares three things that must agree: what PickupPlaceScript says
 * is held, what the Hand part of the inventory counts, and which objects are active in the world.
 * A test lays a thing before the player's eyes or adds it to a slot, presses an action or calls
 * the script, and then lets time run. That wait is needed because taking and switching last a
 * moment in which further presses do nothing; canPickupThrowSwitch tells when it is over.
 */
#include "engine/physics/RigidBody.h"
#include "game/GameInputManager.h"
#include "interaction/PickablesScript.h"
#include "interaction/PlacedObjectStorage.h"
#include "interaction/building/BuildItem.h"
#include "items/InventoryManager.h"
#include "persistence/SaveRecords.h"
#include "player/PickupPlaceScript.h"
#include "player/PlayerScript.h"
#include "player/PlayerWorld.h"

using HandType = InventoryManager::InventoryTypeEnum;

class HandTest : public PlayerWorld {
  protected:
    HandTest() {
        Make<PlacedObjectStorage>("Placed");
        bag = InventoryManager::Instance();
        // Empties the hand before Enter, so the player arrives holding nothing. The qualified name
        // calls InventoryManager's own version, without virtual dispatch.
        bag->InventoryManager::LoadListItem(HandType::Hand, {});
        Enter();
        hand = PlayerScript::Instance()->pickupScript;
    }
    /// A football at that distance before the player's eyes, resting in the air.
    Ref<Object> Ball(float distance) {
        Ref<Object> ball = world().Copy(Asset<Template>("furniture/football"), Eyes() + kForward * distance, Quat(1, 0, 0, 0));
        ball->Get<RigidBody>()->SetKinematic(true);
        Frame(2);
        return ball;
    }
    void Press(const char* action) {
        Input::Press(action);
        Frame(2);
    }
    // Turns the eyes by teleporting the player to where they already stand: 0 looks straight
    // ahead, 75 almost at the feet.
    void Look(float down) {
        PlayerScript::Instance()->TeleportPlayer(player->Position(), {down, 0, 0}, true, false);
        Run(0.2f);
    }
    Ref<InventoryManager> bag;
    Ref<PickupPlaceScript> hand;
};

TEST_F(HandTest, TakesHoldsAndThrowsOneThing) {
    Ref<Object> ball = Ball(2);
    std::vector<int> layers{ball->Layer()};
    Press("Pickup");
    Press("Pickup");  // the hand still moves: nothing more happens
    Run(0.3f);
    ASSERT_TRUE(hand->GetCurrHeldItem() == ball);
    EXPECT_EQ(ball->Layer(), layer::kHeld);
    // A thing in the hand is also an item in the Hand inventory: the stock goes to 1 here and back
    // to 0 with the throw.
    EXPECT_EQ(bag->GetItemStock(ball->Get<PickablesScript>()->itemToPlace->ItemID(), HandType::Hand), 1);
    EXPECT_TRUE(hand->canPickupThrowSwitch());

    // A refused drop leaves the ball in the hand, so the same ball serves for all three tries, and
    // only the one with a free way lets go of it.
    Look(75);
    Press("Drop");
    EXPECT_TRUE(hand->isHoldingObject()) << "not at one's own feet";
    Look(0);
    Put(Box("Wall", Eyes() + kForward * 1.2f, {2, 2, 0.2f}));
    Press("Drop");
    EXPECT_TRUE(hand->isHoldingObject()) << "not at a wall";
    // DestroyNow, so that the wall is gone before the next press is handled.
    world().DestroyNow(Find("Wall"));

    Press("Drop");
    EXPECT_FALSE(hand->isHoldingObject());
    // A thrown thing becomes a placed object again: it moves under the store's parent and gets
    // back the layer it had before it was taken.
    EXPECT_TRUE(ball->Parent() == PlacedObjectStorage::Instance()->objectParent);
    EXPECT_EQ(ball->Layer(), layers[0]);
    EXPECT_EQ(bag->GetItemStock(ball->Get<PickablesScript>()->itemToPlace->ItemID(), HandType::Hand), 0);
    Run(0.5f);
    EXPECT_GT(ball->Position().z, 3);
    EXPECT_TRUE(hand->canPickupThrowSwitch());
}

TEST_F(HandTest, PutsAToolAwayToTakeSomething) {
    // Slots count from 0, so this index lies just behind the first maxHandItems of them, and the
    // bat takes no place that the ball could need.
    const int slot = hand->maxHandItems;
    bag->AddItemToSlot(Asset<BuildSystem::BuildItem>("Build Items/tools/baseball-bat-1"), slot, "", HandType::Hand, ItemSourceChangeEnum::System);
    hand->TrySwitchItem(slot, true, false);
    Run(0.5f);
    ASSERT_TRUE(hand->isHoldingObject());
    Ref<Object> bat = hand->GetCurrHeldItem(), ball = Ball(2);
    Press("Pickup");
    Run(0.3f);
    EXPECT_TRUE(hand->GetCurrHeldItem() == ball);
    // The bat is switched off, not destroyed: going back to its slot must bring out the very same
    // object, while the ball is hidden in turn.
    EXPECT_FALSE(bat->IsActive());
    EXPECT_EQ(bag->GetItemStock(ball->Get<PickablesScript>()->itemToPlace->ItemID(), HandType::Hand), 1);
    hand->TrySwitchItem(slot, true, false);
    Run(0.5f);
    EXPECT_TRUE(hand->GetCurrHeldItem() == bat && bat->IsActive());
    EXPECT_FALSE(ball->IsActive());
}

TEST_F(HandTest, LightThingsFlyNoFurtherThanABall) {
    for (const char* thing : {"furniture/football", "food/tomato", "furniture/hair"}) {
        Ref<Object> thrown = world().Copy(Asset<Template>(thing), Eyes() + kForward * 1.f, Quat(1, 0, 0, 0));
        Frame(2);
        Press("Pickup");
        Run(0.3f);
        ASSERT_TRUE(hand->GetCurrHeldItem() == thrown) << thing;
        Press("Drop");
        Frame(6);
        // The bounds hold for things of different mass. One fixed push would give a body of a
        // tenth of the mass ten times the speed, which the upper bound catches; the lower one
        // catches a thing that merely drops out of the hand.
        EXPECT_LT(Length(thrown->Get<RigidBody>()->Velocity()), 11) << thing;
        EXPECT_GT(Length(thrown->Get<RigidBody>()->Velocity()), 5) << thing;
        world().DestroyNow(thrown);
        // Gives the hand time to be free again before the next thing is offered.
        Run(0.3f);
    }
}

TEST_F(HandTest, LettingGoOfAToolCountsWhileAScreenIsOpen) {
    world().Copy(Asset<Template>("tools/watering-can-1"), Eyes() + Vec3(0, -0.13f, 1), Quat(1, 0, 0, 0));
    Frame(2);
    Press("Pickup");
    Run(0.3f);
    ASSERT_TRUE(hand->isHoldingObject());
    Input::Hold("Fire");
    Run(0.5f);
    ASSERT_TRUE(hand->isHeldInteractInteracting());
    // Takes the controls away as an open screen does. The button is let go while this hold lasts,
    // so the script has to notice it all the same, or the can would go on pouring after the screen
    // has closed.
    PlayerHold screen(player.Get(), kWalk | kLook | kHud | kPointer);
    Frame(2);
    Input::Release("Fire");
    Frame(2);
    screen.Release();
    EXPECT_TRUE(RunUntil([&] { return !hand->isHeldInteractInteracting(); }, 3));
}

TEST_F(HandTest, FollowsTheInventory) {
    auto ball = Assets::Load<BuildSystem::BuildItem>("Build Items/furniture/football");
    auto stool = Assets::Load<BuildSystem::BuildItem>("Build Items/furniture/stool");
    bag->AddItemToSlot(Asset<BuildSystem::BuildItem>(ball), 0, "", HandType::Hand, ItemSourceChangeEnum::System);
    bag->AddItemToSlot(Asset<BuildSystem::BuildItem>(stool), 1, "", HandType::Hand, ItemSourceChangeEnum::System);
    Run(0.5f);
    EXPECT_EQ(hand->GetCurrHeldItemData().Get(), ball.get());
    Ref<Object> first = hand->HandItems()[0], second = hand->HandItems()[1];
    EXPECT_TRUE(first->IsActive());
    EXPECT_FALSE(second->IsActive());

    // Keys count from 1 and slots from 0, so "Item 2 Select" means index 1.
    Press("Item 2 Select");
    EXPECT_EQ(hand->CurrSelectedItemIdx(), 1);
    Press("Item 1 Select");
    EXPECT_EQ(hand->CurrSelectedItemIdx(), 1) << "one change at a time";
    Run(0.5f);
    EXPECT_FALSE(first->IsActive());
    EXPECT_TRUE(second->IsActive());

    // The selection stays on slot 1 and the contents trade places, so the ball comes to hand
    // without a key. The stool now lies in slot 0, which is why that slot is chosen further down.
    bag->MoveItem(0, HandType::Hand, 1, HandType::Hand);
    Run(0.5f);
    EXPECT_TRUE(first->IsActive());
    EXPECT_FALSE(second->IsActive());
    bag->MoveItem(1, HandType::Hand, 3, HandType::GlobalBag);
    Run(0.5f);
    EXPECT_FALSE(hand->isHoldingObject());
    // A Ref turns false once its object is destroyed: what leaves the Hand inventory loses its
    // object too.
    EXPECT_FALSE(first);
    hand->TrySwitchItem(0, true, true);
    Run(0.5f);
    hand->DestroyCurrHeldItem();
    Run(0.5f);
    EXPECT_FALSE(hand->isHoldingObject());
    // Destroying what is held also takes the item out of the inventory, or the hand would build it
    // anew.
    EXPECT_FALSE(bag->HasItem(stool->ItemID(), HandType::Hand));
    EXPECT_TRUE(hand->canPickupThrowSwitch());
}

TEST_F(HandTest, FoodThatIsPutAwayAtTheLastBiteTakesNothingElseWithIt) {
    bag->AddItemToSlot(Asset<BuildSystem::BuildItem>("Build Items/food/coffee"), 0, "", HandType::Hand, ItemSourceChangeEnum::System);
    bag->AddItemToSlot(Asset<BuildSystem::BuildItem>("Build Items/furniture/football"), 1, "", HandType::Hand, ItemSourceChangeEnum::System);
    Run(0.5f);
    hand->TryInteractPickable();
    ASSERT_TRUE(hand->isHeldInteractInteracting());
    Run(1.4f);
    // The switch comes while the coffee is still being drunk. When that ends, the coffee must be
    // used up and not whatever the hand holds by then, here the football.
    hand->TrySwitchItem(1, true, false);  // a tap on its slot; keys wait
    Run(1);
    EXPECT_TRUE(bag->HasItem("football", HandType::Hand));
}

TEST_F(HandTest, IsFreeAgainWhenWhatItTakesVanishes) {
    Ref<Object> ball = Ball(2);
    Press("Pickup");
    // Only two frames have passed since the press, so the ball vanishes on its way to the hand.
    // The end of that movement must free the hand even without a ball.
    ball->Destroy();
    Run(0.5f);
    EXPECT_TRUE(hand->canPickupThrowSwitch());
}
