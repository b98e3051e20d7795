/*
 * Takes the player through the two ways of moving that aren't walking, climbing and swimming, in
 * one long course each. Every stage starts from where the last one ended, so the order of keys,
 * waits and checks matters. The ladder is grabbed from below, climbed, taken again from the roof
 * and left by a jump. In the water the player wades in, swims, dives, surfaces and walks out, and
 * is then carried in and out on a seat, without crossing the shore on foot.
 */
#include "player/PlayerScript.h"
#include "player/PlayerWorld.h"
#include "player/controller/SmoothLook.h"

using LadderTest = PlayerWorld;
using WaterTest = PlayerWorld;

TEST_F(LadderTest, IsClimbedUpAndDown) {
    // The house's front is at z = 2 and its roof at 3 m, so the ladder at 1.85 stands just before
    // the wall.
    Put(Box("House", {0, 1.5f, 5}, {6, 3, 6}));
    Build(R"([{"template": "town/ladder", "position": [0, 0, 1.85]}])");
    Enter();
    Walk(0, 1);
    Run(1);
    Stand();
    EXPECT_TRUE(walker->hoverClimbable);
    // The key stays down through both checks. Grabbing takes a moment, and the same press must not
    // count as letting go once it is done.
    Input::Hold("Interact");
    Run(0.2f);
    EXPECT_EQ(walker->climbingState, Gaitwork::ClimbingState::Grabbing);
    Run(0.4f);
    EXPECT_EQ(walker->climbingState, Gaitwork::ClimbingState::Grabbed) << "the key that grabbed it doesn't let go of it";
    Input::Release("Interact");
    float height = Feet().y;
    Run(0.5f);
    EXPECT_NEAR(Feet().y, height, 0.02f) << "hangs still";
    Walk(0, 1);
    // Frames of 0.085 s, about twelve a second, move far in a single step. The climb still has to
    // end exactly at the top mark instead of stopping short or overshooting.
    for (float time = 0; time < 4 && walker->climbing(); time += 0.085f) world().Frame(0.085f);
    ASSERT_FALSE(walker->climbing());
    EXPECT_NEAR(player->Position().z, Find("Ladder/Top")->Position().z, 0.01f) << "all the way, also with few frames";
    Stand();
    Run(0.5f);
    EXPECT_NEAR(Feet().y, 3, 0.05f);
    EXPECT_GT(player->Position().z, 2.2f);
    EXPECT_EQ(Gaitwork::Player::Instance()->smoothLook->maxXAngle, 360);

    // Back down, and off it halfway.
    Gaitwork::Player::Instance()->Rotate(FromEuler({0, 180, 0}));
    Run(1.2f);
    Gaitwork::Player::Instance()->Rotate(Quat(1, 0, 0, 0));
    // On the roof, 0.3 m behind its edge and facing away from the drop. Walking slowly backwards
    // brings the player to the ladder while the key is held.
    Stand({0, 3, 2.3f});
    Walk(0, -0.3f);
    Input::Hold("Interact");
    RunUntil([&] { return walker->climbing(); }, 3);
    Input::Release("Interact");
    Run(0.4f);
    Walk(0, -1);
    Run(0.5f);
    EXPECT_LT(Feet().y, 2.4f);
    // A jump lets go of the ladder halfway, and the rest is an ordinary fall to the ground.
    Input::Press("Jump");
    Run(0.2f);
    EXPECT_FALSE(walker->climbing());
    Stand();
    Run(1);
    EXPECT_NEAR(Feet().y, 0, 0.05f);
}

TEST_F(WaterTest, IsWadedSwumAndDived) {
    // A shore that falls off into a pool, 4 m deep, whose surface is at 0.
    Put(Box("Shore", {0, -3.06f, 12.6f}, {10, 1, 20}, R"(, "rotation": [15, 0, 0])"));
    // The usual floor reaches to z = 30 at height 0 and would cover the pool.
    world().DestroyNow(Find("Floor"));
    // Ends at z = 3, where the tilted shore begins at about the same height. The shore's 20 m at
    // 15 degrees drop by 5.2 m, so it runs into the bed at -4.
    Put(Box("Ground", {0, -0.5f, -3}, {10, 1, 12}));
    Put(Box("Bed", {0, -4.5f, 30}, {10, 1, 40}));
    Put(Box("Water", {0, -2, 20}, {10, 4, 34}, R"(, "layer": 4)"));
    // As a trigger, the water can be entered instead of being stood on.
    The<BoxCollider>("Water")->SetTrigger(true);
    Enter();
    Walk(0, 1);
    ASSERT_TRUE(RunUntil([&] { return walker->inWater; }));
    EXPECT_FALSE(walker->swimming);
    ASSERT_TRUE(RunUntil([&] { return walker->swimming; }));
    Run(1);
    EXPECT_FALSE(walker->belowWater) << "the head stays above";
    // The surface is at 0, so the height of the eyes is also their height above the water.
    float depth = Eyes().y;
    EXPECT_GT(depth, 0);
    Stand();
    Run(2);
    EXPECT_NEAR(Eyes().y, depth, 0.05f) << "floats";

    Input::Hold("Crouch");
    Run(1.5f);
    Input::Release("Crouch");
    EXPECT_TRUE(walker->holdingBreath);
    EXPECT_LT(Eyes().y, -0.6f);
    // Held to rise, then released and pressed anew for the leap out of the water.
    Input::Hold("Jump");
    ASSERT_TRUE(RunUntil([&] { return !walker->belowWater; }, 5));
    Input::Release("Jump");
    Run(0.5f);
    Input::Press("Jump");
    Run(0.1f);
    EXPECT_TRUE(walker->jumping || walker->velocity.y > 1) << "out of the water";

    Walk(0, -1);
    ASSERT_TRUE(RunUntil([&] { return !walker->inWater; }, 15));
    Run(1);
    EXPECT_NEAR(Feet().y, 0, 0.1f);
    EXPECT_TRUE(walker->grounded);

    // The seat is moved while the player sits on it, first to 3 m below the surface. Swimming must
    // begin on getting up there, although nobody waded in.
    Ref<Object> seat = Make("Seat");
    PlayerScript::Instance()->Sit(seat, {});
    seat->SetPosition({0, -3, 25});
    Run(0.2f);
    PlayerScript::Instance()->GetUp(seat);
    EXPECT_TRUE(RunUntil([&] { return walker->swimming; }, 1)) << "also who was carried into it";
    PlayerScript::Instance()->Sit(seat, {});
    // Checked without a frame in between: sitting down has to end the held breath itself.
    EXPECT_FALSE(walker->holdingBreath) << "no blue haze for who is carried out of it";
    seat->SetPosition({0, 0, -3});
    Run(0.2f);
    PlayerScript::Instance()->GetUp(seat);
    Run(0.2f);
    EXPECT_FALSE(walker->inWater);
}
