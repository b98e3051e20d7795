/*
 * Checks how the view turns: by mouse, by stick and on its own towards a point, and how the body
 * comes along. The fixture enters a player at once and keeps its look component, whose angles the
 * helpers turn into yaw and pitch around 0. Tests feed an axis for a number of frames, let the
 * smoothing run out and compare angles. The last one replaces the player, after which the
 * fixture's look handle is no longer the current one.
 */
#include "engine/input/Input.h"
#include "player/PlayerScript.h"
#include "player/PlayerWorld.h"
#include "player/controller/InputManager.h"
#include "player/controller/SmoothLook.h"

// Has a settled player before each test begins, so tests needn't call Enter.
class LookTest : public PlayerWorld {
  protected:
    LookTest() {
        Enter();
        look = Gaitwork::Player::Instance()->smoothLook;
    }
    // Measured as a difference from 0, so 350 degrees read as -10.
    float Yaw() { return DeltaAngle(0, look->object()->EulerAngles().y); }
    float Pitch() { return -DeltaAngle(0, look->object()->EulerAngles().x); }  // up is above 0
    // Puts the axis back to 0 and waits 0.3 s, because the view trails behind the mouse and would
    // still be turning when it is read.
    void Mouse(Vec2 pixels, int frames) {
        Input::SetAxis("Mouse Look", pixels);
        Frame(frames);
        Input::SetAxis("Mouse Look", Vec2(0));
        Run(0.3f);
    }
    Ref<Gaitwork::SmoothLook> look;
};

TEST_F(LookTest, FollowsMouseWithinItsLimitsAndTheBodyFollowsIt) {
    // 45 frames of 10 make 450, which at 0.2 degrees each is a quarter turn.
    Mouse({10, 0}, 45);
    EXPECT_NEAR(Yaw(), 90, 2);
    EXPECT_NEAR(player->EulerAngles().y, look->object()->EulerAngles().y, 0.5f);
    // Far more than the view can rise, so it stops at 89 degrees.
    Mouse({0, 100}, 60);
    EXPECT_NEAR(Pitch(), 89, 0.1f);
    // Turning round several times must leave the pitch at its limit.
    Mouse({20, 0}, 400);  // round and round
    EXPECT_NEAR(Pitch(), 89, 0.1f);

    PlayerScript::Instance()->SetLook(false);
    float yaw = Yaw();
    Mouse({10, 0}, 30);
    EXPECT_NEAR(Yaw(), yaw, 0.1f);
    Input::SetAxis("Controller Look", {1, 0});
    Frame(60);
    EXPECT_GT(std::abs(DeltaAngle(yaw, Yaw())), 1) << "only the mouse is blocked";
}

TEST_F(LookTest, AStickTurnsRoundInAFewSeconds) {
    Input::MoveStick("pad:RightStick", {1, 0});
    Run(1);
    float turned = player->EulerAngles().y;
    // Between 90 and 240 degrees in a second means 1.5 to 4 seconds for a full turn.
    EXPECT_GT(turned, 90);
    EXPECT_LT(turned, 240);
}

TEST_F(LookTest, TurnsToAPointTheShortWay) {
    PlayerScript::Instance()->TeleportPlayer(player->Position(), {0, 10, 0}, true, false);
    Run(1.2f);
    // From 10 to 200 degrees it is 190 one way and 170 the other, so the view has to go by -170.
    // The end angle is the same either way; only the sum of the small steps from frame to frame
    // tells them apart.
    float turned = 0, before = Yaw();
    look->LookAt(Eyes() + FromEuler({0, 200, 0}) * kForward * 5.f, 1, 0.2f);
    for (int i = 0; i < 90; ++i) {
        Frame();
        turned += DeltaAngle(before, Yaw());
        before = Yaw();
    }
    EXPECT_NEAR(turned, -170, 1);
    look->LookAt(Eyes() + kForward, 1, 1);
    // Stopped before a frame has passed, so the view must stay where the first turn left it.
    look->StopLookAtTween();
    Run(2);
    EXPECT_NEAR(Yaw(), before, 0.5f);
}

TEST_F(LookTest, ANextPlayerHasAViewToo) {
    // Two frames let the old player go before the next one enters. Afterwards there must be a
    // single look component, and the new player has to find it.
    player->Destroy();
    Frame(2);
    Enter();
    EXPECT_TRUE(Gaitwork::Player::Instance()->smoothLook);
    EXPECT_EQ(world().FindAll<Gaitwork::SmoothLook>().size(), 1u);
    Walk(0, 1);
    Run(1);
    EXPECT_GT(player->Position().z, 2);
}
