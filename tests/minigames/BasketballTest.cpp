// Balls into the mouth, in the real court.
#include "TownWorld.h"
#include "engine/physics/Collider.h"
#include "engine/physics/RigidBody.h"
#include "items/InventoryManager.h"
#include "minigames/court/BolaBasketScript.h"
#include "minigames/court/MinigameBasketSystem.h"
#include "player/PlayerScript.h"

namespace {

using State = MinigameBasketSystem::BasketBallState;

// Each test begins in a running game. A stool is put on the court beforehand, because the game has
// to clear away what lies about and bring it back when it is over.
class BasketballTest : public TownWorld {
  protected:
    void SetUp() override {
        EnterTown();
        court = MinigameBasketSystem::Instance();
        Build(R"([{"name": "Lost stool", "template": "furniture/stool", "position": [1, 0.2, -30]}])");
        court->StartGame();
        ASSERT_TRUE(RunUntil([&] { return court->State() == State::InGame; }));
        EXPECT_TRUE(PlayerScript::Instance()->CanMove());
        EXPECT_FALSE(Find("Lost stool")->IsActive());
    }
    /// Drops one into the mouth.
    void Feed(bool thrown) {
        Ref<BolaBasketScript> ball = world().FindFirst<BolaBasketScript>();
        ball->isThrown = thrown;
        // Above and in front of the mouth, in the ring's own directions, so it holds however the
        // court is turned.
        ball->object()->SetPosition(court->triggerRingBasket->ToWorld({0, 0.1f, 1.2f}));
        Run(0.1f);
        ball->Get<RigidBody>()->SetKinematic(false);
        // Against the ring's forward direction, which leads from the starting place into the
        // mouth. The velocity comes after the body is set free, since a kinematic one is not moved
        // by it.
        ball->Get<RigidBody>()->SetVelocity(court->triggerRingBasket->Forward() * -6.f);
        Run(1.5f);
    }
    Ref<MinigameBasketSystem> court;
};

TEST_F(BasketballTest, CountsThrownBallsAndPaysAtTheEnd) {
    Ref<Collider> coach = Find("Court")->Find("Works/Coach/Talk")->Get<Collider>();
    EXPECT_FALSE(coach->IsEnabled()) << "nobody talks to her while balls fly";
    // The same flight as the next one, but not marked as thrown, so it must not count.
    Feed(false);
    EXPECT_EQ(court->Score(), 0);
    Feed(true);
    EXPECT_EQ(court->Score(), 1);

    Ref<InventoryManager> bags = InventoryManager::Instance();
    const auto bag = InventoryManager::InventoryTypeEnum::GlobalBag;
    // Takes the first slot of the bag. It must be gone after the game like the other balls, and
    // the prize, which came while it still lay there, is found in the second slot.
    bags->GiveItem("basketball");
    // The limit of 70 has to cover the rest of the round and what follows it, until the court is
    // idle again.
    ASSERT_TRUE(RunUntil([&] { return court->State() == State::Idle; }, 70));
    Run(3);
    EXPECT_TRUE(Find("Lost stool")->IsActive());
    EXPECT_FALSE(bags->HasItem("basketball", bag));
    EXPECT_TRUE(world().FindAll<BolaBasketScript>().empty());
    EXPECT_TRUE(bags->GetItemRuntime(1, bag)->ItemData) << "a prize, beside the ball";
    EXPECT_TRUE(court->interactPlay->IsActive());
    EXPECT_TRUE(coach->IsEnabled());
}

// Leaves at GameOver, before the court is idle. The prize must be in the save by then, and it lies
// in the first slot because nothing was put in the bag before.
TEST_F(BasketballTest, WhoQuitsWhenTheTimeIsUpHasThePrize) {
    ASSERT_TRUE(RunUntil([&] { return court->State() == State::GameOver; }, 70));
    SaveAndComeBack();
    EXPECT_TRUE(InventoryManager::Instance()->GetItemRuntime(0, InventoryManager::InventoryTypeEnum::GlobalBag)->ItemData);
}

}  // namespace
