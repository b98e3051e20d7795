// The witch's pot.
#include "venue_services/crafting/ItemCraftingSystem.h"

#include "TownWorld.h"
#include "engine/physics/RigidBody.h"
#include "interaction/PlacedObjectStorage.h"
#include "items/ItemData.h"
#include "persistence/SaveRecords.h"
#include "ui/Told.h"

namespace {

// The pot is looked up once the town is entered. Things are put into it by letting them fall, not
// by calling it.
class CraftingTest : public TownWorld {
  protected:
    void SetUp() override {
        EnterTown();
        pot = Find("Places/Witch/Works/Pot")->Get<ItemCraftingSystem>();
    }
    Ref<Object> Drop(const char* thing) {
        // The copy starts 1.1 above the pot, and the short run afterwards gives it time to arrive
        // before the next one is made.
        Ref<Object> made = world().Copy(Asset<Template>(thing), pot->object()->Position() + Vec3(0, 1.1f, 0), Quat(1, 0, 0, 0));
        Run(0.1f);
        return made;
    }
    Ref<ItemCraftingSystem> pot;
};

TEST_F(CraftingTest, FourThingsOfARecipeMakeItsProduct) {
    // Three boxes are one thing short, so combining is refused and they stay in. The plant pot
    // then completes the four.
    for (int i = 0; i < 3; ++i) Drop("furniture/cardboard-box");
    pot->CombineIngredient();
    EXPECT_TRUE(WasToldThat("ingredient-not-complete"));
    Drop("furniture/plant-pot");
    Ref<Object> fifth = Drop("furniture/stool");
    pot->CombineIngredient();
    // The fifth thing falls in before the work starts and the late one during it. Both must still
    // exist after 3.2 seconds.
    Ref<Object> late = Drop("furniture/stool");
    Run(3.2f);
    EXPECT_TRUE(fifth && late) << "a pot at work takes nothing";
    EXPECT_TRUE(WasToldThat("item-combination-success"));
    Run(1.2f);
}

TEST_F(CraftingTest, QuittingWhileItBrewsLosesNothing) {
    for (int i = 0; i < 4; ++i) Drop("furniture/cardboard-box");
    pot->CombineIngredient();
    Run(0.5f);
    auto records = PlacedObjectStorage::Instance()->SaveListGroundedItem();
    ASSERT_TRUE(records);
    float nearest = 100;
    // The smallest distance is enough: one saved record at the landing place shows that the brew
    // was kept.
    for (const auto& one : *records) nearest = std::min(nearest, Distance(one.LocalPosition, pot->itemLandPos->Position()));
    EXPECT_LT(nearest, 0.1f);
}

TEST_F(CraftingTest, WhatIsThrownAtThePotStaysInIt) {
    for (int i = 0; i < 4; ++i) {
        // Starting 1.4 away along z at a speed of 5, the thing is over the pot after about 0.28
        // seconds.
        Ref<Object> thing = world().Copy(Asset<Template>("furniture/plant-pot"), pot->object()->Position() + Vec3(0, 1.5f, 1.4f), Quat(1, 0, 0, 0));
        thing->Get<PickablesScript>()->Thrown();
        thing->Get<RigidBody>()->SetKinematic(false);
        thing->Get<RigidBody>()->SetVelocity({0, 0, -5});
        Run(1.5f);
    }
    EXPECT_TRUE(pot->IsReadyToCombine());
}

TEST_F(CraftingTest, AnythingElseMakesGoo) {
    for (int i = 0; i < 4; ++i) Drop("furniture/stool");
    pot->CombineIngredient();
    Run(3.2f);
    EXPECT_TRUE(WasToldThat("item-combination-fail"));
}

}  // namespace
