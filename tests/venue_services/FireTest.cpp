// A burning machine, the player beside it, and the watering can.
#include "core/GameManager.h"
#include "interaction/tools/Wateringcan.h"
#include "player/PickupPlaceScript.h"
#include "player/PlayerHealthSystem.h"
#include "player/PlayerScript.h"
#include "player/PlayerWorld.h"
#include "venue/LanoraManager.h"
#include "venue_services/OnTriggerInteractFire.h"

namespace {

// The callback only counts, so a test can tell one extinguishing from two. It is set before
// Initialize so that it is in place from the start.
class FireTest : public PlayerWorld {
  protected:
    FireTest() {
        Enter();
        Build(R"([{"template": "kitchen/fire", "position": [0, 0.86, 2], "rotation": [0, 180, 0]}])");
        fire = The<OnTriggerInteractFire>("Fire");
        fire->onFireExtinguish = [this] { ++repaired; };
        fire->Initialize();
        Frame();
    }
    float Health() { return PlayerScript::Instance()->playerHealth->healthPoint(); }
    Ref<OnTriggerInteractFire> fire;
    int repaired = 0;
};

TEST_F(FireTest, HurtsOnceASecondWhoStandsInIt) {
    float before = Health();
    Run(2);
    EXPECT_EQ(Health(), before);
    // The fire burns at z = 2, so this spot is 0.4 from it. In 3.5 seconds three full seconds
    // pass, and the loss of 15 makes 5 for each.
    Stand({0, 0, 1.6f});
    Run(3.5f);
    EXPECT_EQ(Health(), before - 15);
    Stand({0, 0, -1});
    Run(2);
    EXPECT_EQ(Health(), before - 15);
}

TEST_F(FireTest, GrowsWhenNobodyComesAndKeepsGuestsAwayUntilItIsOut) {
    Ref<LanoraManager> venue = LanoraManager::Instance();
    // One second short of the limit nothing has happened yet, and two more seconds carry the fire
    // past it.
    Run(fire->timeToFireGrew - 1);
    EXPECT_FALSE(venue->isLanoraOnFire);
    Run(2);
    EXPECT_TRUE(venue->isLanoraOnFire);
    fire->FireExtinguish();
    // The second call finds the fire already out and must not report another repair.
    fire->FireExtinguish();
    EXPECT_FALSE(venue->isLanoraOnFire);
    EXPECT_EQ(repaired, 1);
}

TEST_F(FireTest, OnlyWaterPutsItOut) {
    for (int i = 0; i < 20; ++i) fire->Interacted({});
    Run(1);
    EXPECT_EQ(repaired, 0) << "there is no can in the hand";
    Ref<Object> can = world().Copy(Asset<Template>("tools/watering-can-1"), Eyes() + Vec3(0, -0.2f, 0.9f),
                                   Quat(1, 0, 0, 0));
    Run(0.2f);
    Ref<PickupPlaceScript> hand = PlayerScript::Instance()->pickupScript;
    hand->TryPickupOrPlace();
    Run(0.5f);
    ASSERT_TRUE(hand->GetCurrHeldItem());
    PlayerScript::Instance()->InteractHeldPickable();
    // Water needs time: after 2 seconds the fire still burns, and after 5.5 in all it is out.
    Run(2);
    EXPECT_EQ(repaired, 0);
    Run(3.5f);
    EXPECT_EQ(repaired, 1);
    EXPECT_FALSE(LanoraManager::Instance()->isLanoraOnFire);
}

}  // namespace
