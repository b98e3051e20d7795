/*
 * Fights the bosses on the field of FightWorld, with the player mostly standing still at the
 * origin. Fight sets a boss five metres away and starts it. The tests shorten its timers to bring
 * on the state they need and wait for that state or for a loss of health. The player's health is
 * shared by all rounds of a test, so it is refilled, and the old boss destroyed, before the next
 * round.
 */
#include "combat/AOETargetVisual.h"
#include "combat/BossBaseClass.h"
#include "combat/BuffManager.h"
#include "combat/FightWorld.h"
#include "combat/Projectile.h"
#include "engine/animation/MorphParts.h"
#include "interaction/tools/BaseballBat.h"

namespace {

class BossTest : public FightWorld {
  protected:
    // Starts a first attempt. The tests pass true to InitializeEnemy instead when the same boss is
    // to begin again.
    Ref<BossBaseClass> Fight(const std::string& name) {
        Ref<BossBaseClass> boss = Meet<BossBaseClass>("combat/boss-" + name, {0, 0, 5});
        boss->InitializeEnemy(false);
        return boss;
    }
};

class AnyBoss : public BossTest, public testing::WithParamInterface<const char*> {};

/// Whoever it is: it hurts who stands still, falls once, and is whole again for the next attempt.
TEST_P(AnyBoss, CanBeLostAgainstBeatenAndFoughtAgain) {
    Ref<BossBaseClass> boss = Fight(GetParam());
    int falls = 0;
    boss->onDead.Add(boss.Get(), [&] { ++falls; });
    for (int attempt = 1; attempt <= 2; ++attempt) {
        ASSERT_TRUE(IsHurtWithin(12)) << "attempt " << attempt;
        // More damage than the boss has must stop at 0, and the further blow on the fallen boss
        // must not count as a second fall.
        boss->TakeDamage(boss->MaxHealth() + 5);
        boss->TakeDamage(5);
        EXPECT_EQ(boss->Health(), 0);
        EXPECT_EQ(falls, attempt);
        // A blow that was under way when the boss fell may still land in these three seconds, so
        // health is noted after them.
        Run(3);
        float before = health->healthPoint();
        Run(9);  // what it left behind may still hurt, what it does now must not
        EXPECT_GT(health->healthPoint(), before - 1) << "attempt " << attempt;
        boss->InitializeEnemy(true);
        EXPECT_EQ(boss->Health(), boss->MaxHealth());
        EXPECT_EQ(boss->State(), BossState::Idle);
        health->SetHealthPoint(100);
        // InitializeEnemy leaves the boss idle, so the second attempt has to be started.
        boss->AttackTarget();
    }
}
// The boss's name becomes the end of the test's name, where GoogleTest accepts only letters,
// digits and underscores.
INSTANTIATE_TEST_SUITE_P(All, AnyBoss,
                         testing::Values("brawler", "henchman", "frog", "coconut", "buffalo", "garlic", "soda", "popcorn"),
                         [](const auto& info) { return std::string(info.param); });

TEST_F(BossTest, APotionMakesInvincibleAndThenDizzy) {
    Ref<BossBaseClass> boss = Fight("popcorn");
    boss->useBuffInterval = 0.5f;
    // Starts the countdown again so that the shortened interval counts.
    boss->BuffCooldown();
    ASSERT_TRUE(RunUntil([&] { return boss->State() == BossState::ApplyBuff; }, 2));
    boss->TakeDamage(10);
    ASSERT_TRUE(RunUntil([&] { return boss->invincible; }, 4));
    boss->TakeDamage(10);
    // Full health here means that neither the blow during the potion nor the one while invincible
    // has left a mark. The third blow, on the dizzy boss, is the only one that costs 10.
    EXPECT_EQ(boss->Health(), boss->MaxHealth());
    ASSERT_TRUE(RunUntil([&] { return boss->State() == BossState::Stunned; }, 8));
    boss->TakeDamage(10);
    EXPECT_EQ(boss->Health(), boss->MaxHealth() - 10);
    EXPECT_EQ(boss->State(), BossState::Stunned) << "the dizzy don't flinch";
    EXPECT_TRUE(RunUntil([&] { return boss->State() == BossState::Targeting; }, 6));
}

TEST_F(BossTest, ALostFightLeavesNobodySwollen) {
    Ref<BossBaseClass> boss = Fight("frog");
    Ref<MorphParts> body = boss->object()->GetInChildren<MorphParts>(true);
    auto size = [&] { return body->Weight(body->FindMorph("Buffed")); };
    boss->useBuffInterval = 0.5f;
    boss->BuffCooldown();
    ASSERT_TRUE(RunUntil([&] { return size() > 70; }, 6));
    // A long interval keeps a second potion from swelling the body again during the three seconds
    // that follow.
    boss->useBuffInterval = 20;
    boss->InitializeEnemy(true);
    // The boss is switched off while the swelling may still be going down, and must come back with
    // none of it left.
    boss->object()->SetActive(false);
    Run(1);
    boss->object()->SetActive(true);
    Run(2);
    EXPECT_EQ(size(), 0);
}

TEST_F(BossTest, WhoLeavesTheRingInTheLastSecondIsNotHurt) {
    for (bool stepsAside : {true, false}) {
        Ref<BossBaseClass> boss = Fight("frog");
        // Both ends of the range are equal, so the wait is no longer random and the skill comes
        // after a tenth of a second.
        boss->skillTimerRange = Vec2(0.1f);
        boss->ResetSkillTimer();
        ASSERT_TRUE(RunUntil([&] { return boss->State() == BossState::ChargingAbility; }, 2));
        // The player stays until 2.1 seconds into the charge and only then moves 8 metres away.
        // The blow lands within the next second, and the second round, without the step, proves
        // that it would have hurt.
        Run(2.1f);
        if (stepsAside) Stand({8, 0, 0});
        float before = health->healthPoint();
        Run(1);
        EXPECT_EQ(health->healthPoint() < before, !stepsAside);
        EXPECT_TRUE(RunUntil([&] { return boss->State() == BossState::Targeting; }, 3)) << "he lands and goes on";
        world().DestroyNow(boss->object());
        Stand(Vec3(0));
    }
}

TEST_F(BossTest, WhoHasWonIsNotKnockedOutByWhatTheBossLeftBehind) {
    for (const char* kind : {"coconut", "garlic"}) {
        Ref<BossBaseClass> boss = Fight(kind);
        boss->skillTimerRange = Vec2(0.1f);
        boss->ResetSkillTimer();
        ASSERT_TRUE(RunUntil([&] { return boss->AOETarget->IsActive(); }, 12)) << kind;
        boss->TakeDamage(boss->MaxHealth());
        Stand(boss->AOETarget->object()->Position());
        // With 3 points left the ring still hurts, but once its boss has fallen it stops at 1 and
        // does not knock the player out.
        health->SetHealthPoint(3);
        EXPECT_TRUE(IsHurtWithin(2)) << kind << ": the ring burns on";
        Run(3);
        EXPECT_EQ(health->healthPoint(), 1) << kind;
        world().DestroyNow(boss->object());
        health->SetHealthPoint(100);
        Stand(Vec3(0));
    }
    Ref<BossBaseClass> boss = Fight("coconut");
    // A skill timer of 60 seconds keeps the ring out of this round, so that only thrown coconuts
    // can hurt.
    boss->skillTimerRange = Vec2(60);
    boss->ResetSkillTimer();
    // The boss has to fall while something is in the air, since the test is about what happens to
    // that throw.
    ASSERT_TRUE(RunUntil([&] { return std::ranges::any_of(world().FindAll<Projectile>(), &Projectile::IsFlying); }, 12));
    boss->TakeDamage(boss->MaxHealth());
    EXPECT_FALSE(IsHurtWithin(3)) << "a coconut in the air";
}

TEST_F(BossTest, ABatGuardsAndAParryGivesBack) {
    TakeBat();
    Ref<Object> held = PlayerScript::Instance()->pickupScript->GetCurrHeldItem();
    ASSERT_TRUE(held);
    Ref<BaseballBat> bat = held->Get<BaseballBat>();
    bat->overrideDefaultRaycastDist = true;
    bat->customRaycastDist = 0.1f;  // so that only what it gives back hurts
    for (const char* kind : {"soda", "coconut"}) {
        Ref<BossBaseClass> boss = Fight(kind);
        bool parried = false;
        // A fresh parry at every moment: sooner or later a blow falls into it.
        parried = RunUntil(
            [&] {
                // The first call raises the guard and the second, made during the guard, turns it
                // into a parry. Waiting until the bat is idle starts a new parry as soon as the
                // last one is over.
                if (!bat->IsInteracting()) {
                    bat->SecondaryInteract();
                    bat->Interact();
                }
                // The bat's own reach is too short to hit, so any health the boss loses was given
                // back by a parry.
                return boss->Health() < boss->MaxHealth();
            },
            20);
        EXPECT_TRUE(parried) << kind;
        EXPECT_EQ(boss->Health(), boss->MaxHealth() - 6) << "half of the bat's blow";
        EXPECT_EQ(boss->State(), BossState::Flinched);
        world().DestroyNow(boss->object());
        Run(1);
        // This round only guards and never parries. From 3 points the blows that come through may
        // take the player down to 1 but no further.
        health->SetHealthPoint(3);
        boss = Fight(kind);
        ASSERT_TRUE(RunUntil(
            [&] {
                bat->SecondaryInteract();
                return health->healthPoint() == 1;
            },
            20))
            << "a guarded blow never kills";
        world().DestroyNow(boss->object());
        health->SetHealthPoint(100);
        Run(2.5f);
    }
}

TEST_F(BossTest, ARingHurtsOnceASecondAndForgetsWhoListened) {
    Ref<AOETargetVisual> ring = Meet<AOETargetVisual>("combat/ring", Vec3(0));
    ring->target = player;
    int first = 0, second = 0;
    ring->InitializeAOETarget(2);
    ring->onTargetInsideAOE.Add(ring.Get(), [&] { ++first; });
    ring->ExecuteAOE(3, false, 0, true);
    Run(4);
    // Three seconds with the player inside give three hits, and by the fourth second the ring has
    // switched itself off.
    EXPECT_EQ(first, 3);
    EXPECT_FALSE(ring->IsActive());
    // Preparing the ring again drops the earlier listener: the first count stays at 3 while the
    // second gets its one hit.
    ring->InitializeAOETarget(2);
    ring->onTargetInsideAOE.Add(ring.Get(), [&] { ++second; });
    ring->ExecuteAOE(1, true, 0.5f, false);
    Run(2);
    EXPECT_EQ(first, 3);
    EXPECT_EQ(second, 1);
}

}  // namespace
