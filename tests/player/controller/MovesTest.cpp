/*
 * Tries the moves beyond plain walking: dash, lean, slow walk and sprint view, and then the shared
 * control blocker and small utilities. The dash tests mostly start at z = -25, which leaves a long
 * run on a floor that ends at 30, and wait 2.2 s between dashes because a new one needs two
 * seconds. Keys are held or pressed while frames run, and the outcome is read from the walker, the
 * eyes or the camera. Scenery is placed so that its faces, not its centres, give the distances
 * that count.
 */
#include "engine/audio/AudioSource.h"
#include "player/PlayerWorld.h"
#include "player/controller/CameraBobAnims.h"
#include "player/controller/GameUtils.h"
#include "player/controller/SmoothLook.h"

using Gaitwork::Utils::GameUtils;
using MovesTest = PlayerWorld;

TEST_F(MovesTest, DashIsABurstAndThenAWait) {
    // Set on the template's original before Enter copies it, so the player is made with the dash
    // allowed.
    Assets::Load<Template>("player/player")->original->Get<Gaitwork::PlayerMovement>()->allowDash = true;
    Enter({0, 0, -25});
    Input::Hold("Dash");
    Run(0.2f);
    EXPECT_FALSE(walker->dashActive) << "not on the spot";
    Walk(0, 1);
    Run(0.1f);
    // The key is held throughout, and times run from the first step: active at 0.1 s, over by 0.9
    // s, still waiting at 1.8 s and active again at 2.2 s.
    EXPECT_TRUE(walker->dashActive);
    float before = player->Position().z;
    Run(0.5f);
    // Walking would cover 2 m in that half second.
    EXPECT_GT(player->Position().z - before, 4);
    Run(0.3f);
    EXPECT_FALSE(walker->dashActive);
    Run(0.9f);
    EXPECT_FALSE(walker->dashActive);
    Run(0.4f);
    EXPECT_TRUE(walker->dashActive) << "two seconds later";
}

TEST_F(MovesTest, ADashEndsBeforeWhatStandsInItsWay) {
    Enter({0, 0, -25});
    // Only 0.1 m thick, with its front at z = -21.05, so a fast body could jump right over it
    // between two steps.
    Put(Box("Shelf", {0, 0.9f, -21}, {6, 1.8f, 0.1f}));
    // Starts from 4 m down to 1 m away, so that the shelf is met at different moments of the dash.
    for (float start : {-25.f, -24.f, -23.f, -22.f}) {
        Stand({0, 0, start});
        Run(2.2f);  // since the last one
        Walk(0, 1);
        Input::Hold("Dash");
        Run(1);
        Input::Release("Dash");
        Stand();
        // With half of its 0.7 m in front of it, a body touching the shelf stands at -21.4.
        EXPECT_LT(Feet().z, -21.3f) << start;
    }
}

TEST_F(MovesTest, ADashLeadsIntoNoGapThatIsTooNarrowToLeaveItAgain) {
    constexpr float kGap = 0.65f, kFront = -20;  // metres; a body is 0.7 wide
    // The shelves' inner sides are at x = -0.325 and 0.325, and their fronts at z = -20.
    for (int side : {-1, 1}) Put(Box("Shelf", {float(side) * (kGap / 2 + 1), 0.9f, kFront + 1}, {2, 1.8f, 2}));
    Enter({0, 0, -25});
    for (bool crouches : {false, true}) {
        for (float start : {-23.f, -22.5f, -22.f, -21.5f, -21.f, -20.5f}) {
            Stand({0, 0, start});
            Run(2.2f);  // since the last one
            if (crouches) Input::Press("Crouch");
            Run(0.1f);
            Walk(0, 1);
            Input::Hold("Dash");
            for (int i = 0; i < 60; ++i) {
                Frame();
                // Checked in each frame, since a body squeezed between two shelves could be pushed
                // up for a moment and sink back.
                EXPECT_NEAR(Feet().y, 0, 0.04f) << start << crouches;
            }
            Input::Release("Dash");
            Stand();
            // The middle of the body must not get past the shelves' fronts.
            EXPECT_LT(Feet().z, kFront) << start << crouches;
        }
    }
}

TEST_F(MovesTest, ADashGoesOnAlongAWall) {
    // The wall's face is at x = 1, so a body 0.7 wide can come no closer than x = 0.65.
    Put(Box("Wall", {1.5f, 1.5f, -10}, {1, 3, 30}));
    Enter({0.3f, 0, -20});
    Gaitwork::Player::Instance()->smoothLook->SetRotation(0, 20);
    Run(0.1f);
    Walk(0, 1);
    Input::Hold("Dash");
    Run(0.8f);
    // More than 5 m in 0.8 s, where walking would give 3.2 m. The dash slides on although it heads
    // 20 degrees into the wall.
    EXPECT_GT(Feet().z, -15);
    EXPECT_LT(Feet().x, 0.67f);
}

TEST_F(MovesTest, LeansWhereThereIsRoom) {
    Enter();
    struct Case {
        const char* key;
        float wall, leans;  // the wall's distance to that side
    } cases[] = {{"Lean Left", 9, -0.75f}, {"Lean Right", 9, 0.75f}, {"Lean Left", 0.6f, 0}, {"Lean Right", 0.6f, 0}};
    for (const Case& one : cases) {
        // The sixth letter of the key's name is the L of Left or the R of Right.
        float side = one.key[5] == 'L' ? -1 : 1;
        // Half a metre is added because the wall is 1 m thick: its near face is then at the given
        // distance.
        Put(Box("Wall", {side * (one.wall + 0.5f), 1, 0}, {1, 3, 3}));
        Input::Hold(one.key);
        Run(1);
        EXPECT_NEAR(walker->leanPos, one.leans, 0.02f) << one.key << one.wall;
        EXPECT_NEAR(Eyes().x, one.leans, 0.05f);
        Input::Release(one.key);
        Run(1);
        EXPECT_NEAR(Eyes().x, 0, 0.02f);
        // Removed at once, or it would stand in the way of the next case.
        world().DestroyNow(Find("Wall"));
    }
}

TEST_F(MovesTest, SlowWalkSwitchesWithEachPress) {
    Enter({0, 0, -25});
    Walk(0, 1);
    Input::Hold("Slow");
    Run(0.5f);
    // Slow is 55 percent of 4, which is 2.2 m/s. Releasing the key doesn't end it; the second
    // press does.
    EXPECT_NEAR(walker->velocity.z, 4 * 0.55f, 0.05f);
    Input::Release("Slow");
    Run(0.1f);
    Input::Press("Slow");
    Run(0.5f);
    EXPECT_NEAR(walker->velocity.z, 4, 0.05f);
}

TEST_F(MovesTest, TheViewWidensInASprintAndStaysSoUntilThePlayerStops) {
    Enter({0, 0, -25});
    Camera& camera = *Gaitwork::Player::Instance()->playerCamera;
    const Gaitwork::CameraBobAnims& bob = *Gaitwork::Player::Instance()->cameraBobAnims;
    Walk(0, 1);
    Input::Hold("Sprint");
    Run(1.5f);
    EXPECT_NEAR(camera.fieldOfView, bob.sprintFov, 0.2f);
    Input::Release("Sprint");
    Run(1);
    // The sprint itself is over, yet the wide view stays while the player keeps walking.
    EXPECT_FALSE(walker->sprint);
    EXPECT_NEAR(camera.fieldOfView, bob.sprintFov, 0.2f);
    Stand();
    Run(1.5f);
    EXPECT_NEAR(camera.fieldOfView, bob.defaultFov, 0.2f);
}

TEST_F(MovesTest, BlockersAreCounted) {
    using Gaitwork::Player;
    Enter();
    // Two blocks and one release leave one block, so the walk that follows goes nowhere.
    Player::SetControl(false, false);
    Player::SetControl(false, false);
    Player::SetControl(true, false);
    Walk(0, 1);
    Run(0.5f);
    EXPECT_NEAR(player->Position().z, 0, 0.01f);
    Player::SetControl(true, false);
    // One release more than there were blocks, and the player walks.
    Player::SetControl(true, false);
    Run(0.5f);
    EXPECT_GT(player->Position().z, 1);
    for (int i = 0; i < 3; ++i) Player::SetControl(false, false);
    // The second argument clears what has gathered: three blocks become this one, and a single
    // release is enough.
    Player::SetControl(false, true);
    Player::SetControl(true, false);
    EXPECT_TRUE(Player::CanControl());
}

TEST_F(MovesTest, Utilities) {
    // Whole turns are taken off before clamping: 725 is 5 after two turns, and -400 is -40 after
    // one.
    EXPECT_FLOAT_EQ(GameUtils::ClampAngle(725, -89, 89), 5);
    EXPECT_FLOAT_EQ(GameUtils::ClampAngle(-400, -360, 360), -40);
    Ref<AudioSource> source = Make<AudioSource>("Sound");
    int called = 0;
    // Each callback adds a different power of ten, so the sum tells which have run.
    GameUtils::SmoothVolume(source, source, 0, 0.25f, [&] { ++called; });
    GameUtils::WaitAndCall(source, 0, [&] { called += 10; });
    GameUtils::WaitAndCall(source, 1, [&] { called += 100; });
    // A wait of 0 calls at once, before a frame has passed. The fade's end brings the sum to 11.
    EXPECT_EQ(called, 10);
    Run(0.3f);
    EXPECT_EQ(source->volume, 0);
    EXPECT_EQ(called, 11);
    // The callback due after 1 s must not come any more, since its source is gone by then.
    source->object()->Destroy();
    Run(1);
    EXPECT_EQ(called, 11);
}
