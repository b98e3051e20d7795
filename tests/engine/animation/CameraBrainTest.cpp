/*
 * Watches where the eye camera stands while virtual cameras are switched on and off. The brain on
 * the eye follows one of them and moves over by a blend picked by name from a table, or by its
 * default. Player stands at 0 and Desk at 10, so the eye's x tells how far a blend has come.
 */
#include "engine/animation/CameraBrain.h"

#include "TestWorld.h"
#include "engine/render/Camera.h"

namespace {

class CameraBrainTest : public TestWorld {
  protected:
    CameraBrainTest() {
        Build(R"([{"name": "Eye", "Camera": {}, "CameraBrain": {"defaultBlend": {"seconds": 0.5}}},
                  {"name": "Player", "VirtualCamera": {}},
                  {"name": "Desk", "position": [10, 0, 0], "active": false, "VirtualCamera": {"fieldOfView": 30}}])");
        auto blends = std::make_shared<CameraBlends>();
        blends->blends["Slow"] = {2, Easing::Linear};
        blends->blends["Cut"] = {0, Easing::Linear};
        The<CameraBrain>("Eye")->blends = blends;
        desk = Find("Desk");
        Frame();
    }
    float X() { return Find("Eye")->Position().x; }
    Ref<Object> desk;
};

// One of the two linear seconds brings the eye to 5. Switching Desk off falls back on the default
// 0.5 s, whose half is 0.25 s.
TEST_F(CameraBrainTest, TheNameThatACameraHasWhenActivatedGivesTheBlend) {
    desk->name = "Slow";
    desk->SetActive(true);
    Run(1);
    EXPECT_NEAR(X(), 5, 0.2f);
    EXPECT_NEAR(The<Camera>("Eye")->fieldOfView, 45, 1);
    Run(1.1f);
    EXPECT_FLOAT_EQ(X(), 10);
    desk->SetActive(false);
    Run(0.25f);
    EXPECT_NEAR(X(), 5, 0.7f) << "the way back takes the default time";
    Run(0.3f);
    EXPECT_FLOAT_EQ(X(), 0);
    desk->name = "Cut";
    desk->SetActive(true);
    Frame();
    EXPECT_FLOAT_EQ(X(), 10);
}

// Desk is left halfway, so the way back has to start near 5 and not jump to 10. BlendNextIn(0)
// then outranks the 2 s of Slow.
TEST_F(CameraBrainTest, BlendsWhilePausedAndFromWhereItIs) {
    Time::SetPauseFactor(0);
    desk->name = "Slow";
    desk->SetActive(true);
    Frame(60);
    float halfway = X();
    EXPECT_NEAR(halfway, 5, 0.2f);
    desk->SetActive(false);
    Frame();
    EXPECT_NEAR(X(), halfway, 0.2f);
    The<CameraBrain>("Eye")->BlendNextIn(0);
    desk->SetActive(true);
    Frame();
    EXPECT_FLOAT_EQ(X(), 10);
}

TEST_F(CameraBrainTest, PriorityComesBeforeTheOrderOfActivation) {
    The<VirtualCamera>("Player")->priority = 20;
    desk->SetActive(true);
    Run(1);
    EXPECT_FLOAT_EQ(X(), 0);
    // The priority changes while the eye is off, so there must be no blend on its return.
    Find("Eye")->SetActive(false);
    The<VirtualCamera>("Player")->priority = 0;
    Frame();
    Find("Eye")->SetActive(true);
    Frame();
    EXPECT_FLOAT_EQ(X(), 10) << "a camera that is switched on shows its view at once";
}

}  // namespace
