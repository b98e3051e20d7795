/*
 * Measures walking as the player sees it, by following the eyes and feet from frame to frame over
 * tiles, stairs, slopes, walls and moving platforms. The fixture's Run takes a frame rate and may
 * look after each frame; Pace builds on it to find the slowest and fastest moment. Several tests
 * repeat a course at 30, 60 and 144 frames a second, with the same limits for each. Between rounds
 * a test teleports the player back with Stand and a place, which leaves the walking keys as they
 * are, while Stand without one lets them go.
 */
#include <glm/glm.hpp>

#include "player/PlayerWorld.h"
#include "player/controller/SmoothLook.h"

// How it feels to walk, as numbers: what the eyes do from frame to frame.
class WalkTest : public PlayerWorld {
  protected:
    /// Frames at a rate of the test's own.
    void Run(float seconds, float rate, const std::function<void()>& look = {}) {
        // Steps the world itself, one frame of 1 / rate at a time. This Run hides the inherited
        // one, so tests in this class always name a rate.
        for (int i = 0; i < int(seconds * rate); ++i) {
            world().Frame(1 / rate);
            if (look) look();
        }
    }
    /// The slowest and the fastest that the eyes go along the ground from now on, in metres a second.
    std::pair<float, float> Pace(float seconds, float rate) {
        // Starts beyond any possible pace, so the first frame sets both ends.
        float slowest = 1e9f, fastest = 0;
        Vec3 before = Eyes();
        Run(seconds, rate, [&] {
            Vec3 step = Eyes() - before;
            // Height is left out, so stairs don't count as speed. At 60 frames a second, a step of
            // 0.0667 m is 4 m/s.
            float pace = Length({step.x, 0, step.z}) * rate;
            slowest = std::min(slowest, pace);
            fastest = std::max(fastest, pace);
            before = Eyes();
        });
        return {slowest, fastest};
    }
    static constexpr float kRates[] = {30, 60, 144};
};

TEST_F(WalkTest, GoesEvenlyAtEveryFrameRateAndOverSeams) {
    // Forty tiles with their tops at 0.1 m and a seam every half metre, reaching to z = 21.75.
    // Three seconds of walking end near 14.
    for (int i = 0; i < 40; ++i) Put(Box("Tile", {0, 0.05f, 2 + i * 0.5f}, {4, 0.1f, 0.5f}));
    Enter({0, 0.1f, 2});
    for (float rate : kRates) {
        Stand({0, 0.1f, 2});
        Run(1.2f, rate);
        Walk(0, 1);
        // Gets up to speed first, so that the slowest moment isn't the start.
        Run(1, rate);
        auto [slowest, fastest] = Pace(2, rate);
        EXPECT_NEAR(slowest, 4, 0.1f) << rate;
        EXPECT_NEAR(fastest, 4, 0.1f) << rate;
        Stand();
    }
}

TEST_F(WalkTest, TheHeadTiltsAsLittleWithFewFrames) {
    Enter();
    // Stays set for the whole test: the Stand in the loop only moves the player.
    Walk(1, 0);
    for (float rate : {10.f, 30.f, 144.f}) {
        Stand({0, 0, 0});  // for a second, the head follows at once
        Run(0.9f, rate, [&] {
            EXPECT_LT(std::abs(DeltaAngle(0, Gaitwork::Player::Instance()->playerCamera->object()->EulerAngles().z)), 1.5f) << rate;
        });
    }
}

TEST_F(WalkTest, StairsAreWalkedLikeARamp) {
    // The steps are 0.18 m high and 0.3 m deep, the first front at z = 2 and the last top at 8 *
    // 0.18 = 1.44 m.
    for (int i = 0; i < 8; ++i) Put(Box("Step", {0, 0.09f + 0.18f * float(i), 5 + 0.3f * float(i)}, {3, 0.18f, 6}));
    Enter();
    for (float rate : kRates) {
        Stand({0, 0, 0});
        Run(1.2f, rate);
        float before = Eyes().y, steepest = 0, deepest = 0;
        auto look = [&] {
            // Height gained in a frame, as metres a second. A ramp through these steps rises 0.6 m
            // per metre, so at 4 m/s the eyes climb at 2.4; jumping up each step would be far
            // above the limit of 2.6.
            steepest = std::max(steepest, (Eyes().y - before) * rate);
            deepest = std::min(deepest, (Eyes().y - before) * rate);
            before = Eyes().y;
        };
        Walk(0, 1);
        Run(2, rate, look);
        EXPECT_NEAR(Feet().y, 1.44f, 0.01f) << rate;
        EXPECT_LT(steepest, 2.6f) << rate;
        EXPECT_GT(deepest, -0.3f) << rate;
        // Started afresh for the way down, which is walked backwards and has the same limit with
        // the sign turned.
        deepest = 0;
        Walk(0, -1);
        Run(3, rate, look);
        EXPECT_NEAR(Feet().y, 0, 0.01f) << rate;
        EXPECT_GT(deepest, -2.6f) << rate;
        EXPECT_FALSE(walker->falling);
        Stand();
    }
}

TEST_F(WalkTest, SlidesAlongWallsWithoutCatchingOnTheirSeams) {
    // Twenty blocks with their faces at x = 1 and a seam each metre, into which the player leans
    // while walking.
    for (int i = 0; i < 20; ++i) Put(Box("Wall", {1.5f, 1.5f, float(i)}, {1, 3, 1}));
    Enter({0.5f, 0, 0});
    Walk(1, 1);
    Run(1, 60);
    auto [slowest, fastest] = Pace(2, 60);
    EXPECT_GT(slowest, 2);
    EXPECT_LT(fastest - slowest, 0.3f);
    // Half a body's width from the wall is x = 0.65.
    EXPECT_LT(player->Position().x, 0.67f);
}

TEST_F(WalkTest, WhatCanBeStoodOnAndWhatCanNot) {
    // The boxes are as high as twice their centre: 0.15 and 0.25 m are walked over, 0.45 and 0.75
    // m are not. Of the slopes, 25 degrees can be climbed and 50 can't.
    struct Case {
        const char* what;
        std::string box;
        bool passes;
    } cases[] = {
        {"kerb", Box("Thing", {0, 0.075f, 3}, {4, 0.15f, 2}), true},
        {"step", Box("Thing", {0, 0.125f, 3}, {4, 0.25f, 2}), true},
        {"bench", Box("Thing", {0, 0.225f, 3}, {4, 0.45f, 2}), false},
        {"table", Box("Thing", {0, 0.375f, 3}, {4, 0.75f, 2}), false},
        {"gentle slope", Box("Thing", {0, -0.2f, 6}, {4, 1, 8}, R"(, "rotation": [-25, 0, 0])"), true},
        {"steep slope", Box("Thing", {0, -0.2f, 6}, {4, 1, 8}, R"(, "rotation": [-50, 0, 0])"), false},
    };
    Enter();
    for (const Case& one : cases) {
        Put(one.box);
        Stand({0, 0, 0});
        Run(1.1f, 60);
        Walk(0, 1);
        Run(2.5f, 60);
        // The low boxes end at z = 4, so whoever gets past 6.5 has crossed them, and 2.5 s of
        // walking are enough for that.
        EXPECT_EQ(player->Position().z > 6.5f, one.passes) << one.what << " " << player->Position().z;
        Stand();
        world().DestroyNow(world().Find("Thing"));
    }
}

TEST_F(WalkTest, LipsOfAWallNeitherHoldNorLift) {
    // Neither a low, shallow board nor a slat at half a metre may lift the feet, but the plinth is
    // 0.5 m deep and is stood on.
    struct Case {
        const char* what;
        float low, high, depth;  ///< in front of the wall
        float ground;            ///< where the feet are afterwards
    } cases[] = {
        {"skirting board", 0, 0.12f, 0.05f, 0},
        {"slat of a shutter", 0.45f, 0.5f, 0.05f, 0},
        {"plinth", 0, 0.3f, 0.5f, 0.3f},
    };
    Put(Box("Wall", {0, 2, 5}, {40, 4, 2}));
    Enter();
    for (const Case& one : cases) {
        // Reaches from the wall's face at z = 4 outwards by its depth.
        Put(Box("Lip", {0, (one.low + one.high) / 2, 4 - one.depth / 2}, {40, one.high - one.low, one.depth}));
        for (float yaw : {0.f, 25.f, 65.f}) {
            Stand({-5, 0, 2.5f});
            Gaitwork::Player::Instance()->smoothLook->SetRotation(0, yaw);
            Run(1.2f, 60);
            Walk(0, 1);
            Run(2, 60);
            EXPECT_NEAR(Feet().y, one.ground, 0.02f) << one.what << " " << yaw;
            // The player must also get on along the wall: at 65 degrees, 7 * 0.906 - 5 - 0.5 asks
            // for x above 0.84, while at 0 degrees nothing but staying near the start is asked.
            EXPECT_GT(Feet().x, -5 + 7 * std::sin(glm::radians(yaw)) - 0.5f) << one.what << " " << yaw;
            Stand();
        }
        world().DestroyNow(Find("Lip"));
    }
}

TEST_F(WalkTest, LeavesAnEdgeFallsAndIsPutBackWhenTheWorldEnds) {
    Put(Box("Roof", {0, 1.5f, 0}, {4, 3, 4}));
    Enter({0, 3, 0});
    int landings = 0, damage = 0;
    // Added after Enter, so the settling on the roof isn't counted as a landing.
    walker->OnLand.Add(walker.Get(), [&] { ++landings; });
    walker->OnFallDamage.Add(walker.Get(), [&](int hurt) { damage = hurt; });
    Walk(0, 1);
    Run(2, 60);
    EXPECT_NEAR(Feet().y, 0, 0.02f);
    EXPECT_EQ(landings, 1);
    EXPECT_EQ(damage, 0);  // 3 m hurt nobody

    // Dropped from a height that does hurt, with the walking keys let go, so the landing is below
    // the drop.
    Gaitwork::Player::Instance()->Teleport({0, 8, 10});
    Stand();
    Run(2, 60);
    EXPECT_NEAR(damage, 14, 1);

    // Read while standing, as the place to which the player should be returned.
    Vec3 lastGround = walker->lastOnGroundPosition;
    // Beyond the floor, which ends at x = 30, so there is nothing to land on.
    Gaitwork::Player::Instance()->Teleport({100, 1, 0});
    ASSERT_TRUE(RunUntil([&] { return player->Position().y < -20; }));
    ASSERT_TRUE(RunUntil([&] { return player->Position().y > -1; }, 5));
    Run(1, 60);
    EXPECT_LT(Distance(Feet(), lastGround), 0.3f);
}

TEST_F(WalkTest, PlatformsCarryThePlayer) {
    Put(Box("Lift", {0, 0.1f, 0}, {3, 0.2f, 3},
            R"(, "RigidBody": {"isKinematic": true}, "MovingPlatform": {"speed": 2, "moveOffset": [0, 3, 8]})"));
    Enter({0, 0.2f, 0});
    for (int i = 0; i < 500; ++i) {
        Frame();
        Vec3 apart = Feet() - Find("Lift")->Position();
        // Height aside, the player has to stay within 0.4 m of the lift's middle through 500
        // frames. The first miss ends the test, as the rest would fail with it.
        ASSERT_LT(Length({apart.x, 0, apart.z}), 0.4f) << i;
        // The lift is 0.2 m thick, so feet on its top are 0.1 m above its middle.
        ASSERT_NEAR(apart.y, 0.1f, 0.08f) << i;
    }

    // One that is faster than anybody can change their own speed in a step.
    Put(Box("Train", {10, 0.1f, -10}, {3, 0.2f, 3},
            R"(, "RigidBody": {"isKinematic": true}, "MovingPlatform": {"speed": 6, "moveOffset": [0, 0, 20]})"));
    Run(0.2f, 60);  // until it is on its way
    // The train's place is read now, since it has moved on from where it was built. At 6 m/s it is
    // faster than the walk of 4.
    Stand(Find("Train")->Position() + kUp * 0.1f);
    for (int i = 0; i < 500; ++i) {
        Frame();
        ASSERT_LT(Distance(Feet(), Find("Train")->Position()), 1) << i;
    }
}

TEST_F(WalkTest, JumpsEquallyHighAtEveryFrameRateAndNotAgainBeforeTheKeyWasLetGo) {
    Enter();
    for (float rate : kRates) {
        float highest = 0;
        Input::Hold("Jump");
        // The key stays down for 2.5 s, much longer than one jump takes. Being on the ground at
        // the end shows that holding it doesn't jump again.
        Run(2.5f, rate, [&] { highest = std::max(highest, Feet().y); });
        EXPECT_NEAR(highest, 0.6f, 0.06f) << rate;
        EXPECT_NEAR(Feet().y, 0, 0.01f) << rate;
        EXPECT_FALSE(walker->jumping);
        // Lets go before the next rate, otherwise its first jump would not count as a new press.
        Input::Release("Jump");
        Run(0.5f, rate);
    }
}

TEST_F(WalkTest, CrouchesUnderThingsAndRisesOnlyWhereThereIsRoom) {
    // Its underside is at 1.3 m and it covers z from 1.5 to 4.5.
    Put(Box("Ceiling", {0, 1.8f, 3}, {4, 1, 3}));
    Enter();
    // The lowest point of the feet is gathered over both changes of height, because a body that
    // changes its size could dip into the floor for a frame.
    float low = 0, height = Eyes().y;
    Input::Press("Crouch");
    Run(0.6f, 60, [&] { low = std::min(low, Feet().y); });
    EXPECT_TRUE(walker->crouched);
    // The body's middle is half the crouched height above the floor, and the camera is measured
    // from there.
    EXPECT_NEAR(Eyes().y, walker->crouchCapsuleHeight / 2 + walker->crouchingCamHeight, 0.05f);
    Walk(0, 1);
    Run(1.5f, 60);
    Stand();
    ASSERT_GT(player->Position().z, 2);
    // Under the ceiling the key can't end the crouch.
    Input::Press("Crouch");
    Run(0.6f, 60);
    EXPECT_TRUE(walker->crouched);
    Input::Press("Jump");  // stands up at once, but the body waits for room
    Run(1, 60, [&] { low = std::min(low, Feet().y); });
    EXPECT_FALSE(walker->crouched);
    // The state has changed but the eyes are still low; they reach full height only after the walk
    // out from under the ceiling.
    EXPECT_LT(Eyes().y, height - 0.3f);
    Walk(0, 1);
    Run(2, 60);
    EXPECT_GT(player->Position().z, 4.5f);
    EXPECT_NEAR(Eyes().y, height, 0.03f);
    EXPECT_GT(low, -0.02f);
}

TEST_F(WalkTest, SprintKeyInItsThreeModes) {
    using Gaitwork::sprintType;
    // In Both, the length of the press decides: 0.3 s switches the sprint on for good, while 0.6 s
    // counts as holding and ends with the release.
    struct Case {
        sprintType mode;
        float held;
        bool sprintsWhileHeld, sprintsAfter;
    } cases[] = {
        {sprintType::Hold, 0.3f, true, false},  {sprintType::Toggle, 0.6f, true, true},
        {sprintType::Both, 0.3f, true, true},   {sprintType::Both, 0.6f, true, false},
    };
    for (const Case& one : cases) {
        // The mode is set on the template and copied by Enter, so each case needs a new player and
        // the old one has to go first.
        if (player) world().DestroyNow(player);
        auto made = Assets::Load<Template>("player/player");
        made->original->Get<Gaitwork::PlayerMovement>()->sprintMode = one.mode;
        Enter();
        Walk(0, 1);
        Run(0.2f, 60);
        Input::Hold("Sprint");
        Run(one.held, 60);
        EXPECT_EQ(walker->sprint, one.sprintsWhileHeld) << EnumName(one.mode);
        Input::Release("Sprint");
        Run(0.2f, 60);
        EXPECT_EQ(walker->sprint, one.sprintsAfter) << EnumName(one.mode) << " " << one.held;
        // Sideways the sprint ends in any mode, also where it was switched on.
        Walk(1, 0);
        Run(0.2f, 60);
        EXPECT_FALSE(walker->sprint) << "only forwards";
        Stand();
    }
    // Goes on with the last player, whose mode is Both. Walking and sprinting begin before the
    // same frame, and the second round shows that stopping with the key still down leaves nothing
    // behind that would block the next sprint.
    for (int time = 1; time <= 2; ++time) {
        Walk(0, 1);
        Input::Hold("Sprint");
        Run(0.2f, 60);
        EXPECT_TRUE(walker->sprint) << "both keys in one frame, time " << time;
        Stand();
        Run(0.2f, 60);
        Input::Release("Sprint");
        Run(0.2f, 60);
    }
}
