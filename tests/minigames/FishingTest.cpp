// A cast from the shore, in the real town, with the player's own presses.
#include "TownWorld.h"
#include "engine/input/Input.h"
#include "interaction/building/BuildItem.h"
#include "items/InventoryManager.h"
#include "minigames/fishing/FishingBar.h"
#include "minigames/fishing/FishingSpot.h"
#include "minigames/fishing/FishingSystem.h"
#include "player/PlayerHealthSystem.h"
#include "player/PlayerScript.h"
#include "ui/Told.h"

namespace {

using State = FishingSystem::fishingState;

// A session runs Cast, WaitForBite, Press and then Fight, in that order, since each helper leaves
// the system in the state the next one starts from. A failed ASSERT inside a helper ends that
// helper, not the test that called it.
class FishingTest : public TownWorld {
  protected:
    void SetUp() override {
        EnterTown();
        Build(R"([{"name": "Fishing shore", "template": "places/fishing-spot", "position": [146, -0.1, 30], "rotation": [0, 90, 0]}])");
        Frame(2);
    }
    Ref<FishingSystem> Fishing() { return FishingSystem::Instance(); }
    void Press() {
        // The two frames let the system take in the press, so a test can look at the state
        // straight afterwards.
        Input::Press("Game Press");
        Frame(2);
    }
    void Cast() {
        Find("Fishing shore")->GetInChildren<OnTriggerFishing>()->Execute();
        ASSERT_TRUE(RunUntil([&] { return Fishing()->State() == State::FISHING; }));
        EXPECT_FALSE(PlayerScript::Instance()->CanMove());
    }
    void WaitForBite() {
        ASSERT_TRUE(RunUntil([&] { return Fishing()->biteSign->IsActive(); }));
    }
    /// Presses whenever the pointer is there: 0 green, 2 outside.
    void Fight(int where) {
        // Ends as soon as the state is no longer PULLINGFISH. The 3600 frames are a limit, so a
        // fight that never ends fails the check below instead of hanging.
        for (int i = 0; i < 3600 && Fishing()->State() == State::PULLINGFISH; ++i) {
            if (Fishing()->fishingBar->GetPointerPosition() == where) Input::Press("Game Press");
            Frame();
        }
        EXPECT_EQ(Fishing()->State(), State::DONEFISHING);
    }
    static int ThingsInBag() {
        int count = 0;
        for (const ItemDataRuntime& slot : InventoryManager::Instance()->GetListInventory(InventoryManager::InventoryTypeEnum::GlobalBag)) {
            // A filled slot adds 1 and an empty one 0, so this counts slots and not pieces: a
            // stack of five is still 1.
            count += bool(slot.ItemData);
        }
        return count;
    }
    void ExpectFreeAgain() {
        // The spot being let go is the sign that the session is over, so the player's freedom is
        // checked after it.
        EXPECT_TRUE(RunUntil([&] { return !Fishing()->currentSpot; }));
        EXPECT_TRUE(PlayerScript::Instance()->CanMove());
        EXPECT_TRUE(PlayerScript::Instance()->CanLook());
        EXPECT_FALSE(Fishing()->UIFishing->IsActive());
    }
};

TEST_F(FishingTest, AGoodHandLandsAFish) {
    const int before = ThingsInBag();
    Cast();
    WaitForBite();
    Press();
    Fight(0);
    EXPECT_TRUE(Fishing()->GotFishUI->IsActive());
    ExpectFreeAgain();
    EXPECT_EQ(ThingsInBag(), before + 1);
}

TEST_F(FishingTest, ABadHandLosesIt) {
    const int before = ThingsInBag();
    Cast();
    WaitForBite();
    Press();
    Fight(2);
    EXPECT_TRUE(WasToldThat("minigame-fishing-fish-loose"));
    ExpectFreeAgain();
    EXPECT_EQ(ThingsInBag(), before);
}

TEST_F(FishingTest, WhoPullsTooEarlyHasNothing) {
    Cast();
    // No bite is waited for here, so the press comes while the state is still FISHING and has to
    // lead straight to DONEFISHING, with no fight between.
    Press();
    EXPECT_EQ(Fishing()->State(), State::DONEFISHING);
    ExpectFreeAgain();
    EXPECT_TRUE(WasToldThat("minigame-fishing-catch-nothing"));
}

TEST_F(FishingTest, DeathEndsIt) {
    Cast();
    WaitForBite();
    Press();
    PlayerScript::Instance()->playerHealth->ReduceHealth(1000, false);
    Run(1);
    EXPECT_FALSE(Fishing()->currentSpot);
    EXPECT_FALSE(Fishing()->fishingHand->IsActive());
    PlayerScript::Instance()->playerHealth->Respawn();
    Run(4);
    Cast();  // the spot can be used again
}

}  // namespace
