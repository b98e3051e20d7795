// The bodyguard in his real office: less round than a ring, and a table stands in it.
#include "TownWorld.h"
#include "combat/Fighter.h"
#include "player/PlayerHealthSystem.h"
#include "story/StoryFight.h"
#include "story/StoryReferenceManager.h"

namespace {

class OfficeFightTest : public TownWorld {
  protected:
    OfficeFightTest() { EnterTown(); }
    // Puts a copy of the bat just below the middle of the view and picks it up as a player would,
    // by looking at it. The caller needs the bat in hand before the fight is played.
    void TakeBat(int tier) {
        const Object& eye = *Camera::Main()->object();
        Ref<Object> bat = world().Copy(Asset<Template>(fmt::format("tools/baseball-bat-{}", tier)),
                                       eye.Position() + eye.Forward() * 0.9f - kUp * 0.3f, Quat(1, 0, 0, 0));
        // The aim is taken anew before each of the 20 frames, so the view stays on the bat if it
        // moves after being put there.
        for (int i = 0; i < 20; ++i) {
            Fighter::LookAt(eye.Position(), bat->Position() + kUp * 0.05f);
            Frame();
        }
        PlayerScript::Instance()->pickupScript->TryPickupOrPlace();
        Run(0.5f);
        ASSERT_TRUE(PlayerScript::Instance()->pickupScript->isHoldingObject());
    }
};

TEST_F(OfficeFightTest, ADecentPlayerBeatsTheBodyguardWithTheSecondBat) {
    StoryReferenceManager::Instance()->SkipTo("Story4-17");
    Run(1);
    Ref<StoryFight> fight = Find("Fight Q17")->Get<StoryFight>();
    fight->Start();
    Run(0.3f);
    TakeBat(2);
    Ref<BossBaseClass> boss = fight->bosses.front().boss;
    Ref<PlayerHealthSystem> health = PlayerScript::Instance()->playerHealth;
    Fighter fighter(Fighter::kDecent);
    // Stops as soon as either is down. A fight that is still undecided after 180 seconds also
    // fails, since the boss is then alive.
    RunUntil(
        [&] {
            fighter.Play(*boss);
            return boss->IsDead() || health->isDead();
        },
        180);
    EXPECT_TRUE(boss->IsDead()) << "he has " << boss->Health() << " of " << boss->MaxHealth();
}

}  // namespace
