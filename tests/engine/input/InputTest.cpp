/*
 * Feeds raw input into Input and checks frame by frame what the actions and pointers make of it.
 * What keys, mouse, fingers or screen controls do between two frames takes effect with the next
 * Frame, and quick taps are spread over several frames so that they are not lost. Whether the
 * cursor is locked decides between play and a screen, and so whether the mouse drives actions or
 * acts as a pointer. Input is shared state, and the tests find its actions by name.
 */
#include "engine/input/Input.h"

#include "TestWorld.h"

class InputTest : public TestWorld {
  protected:
    Ref<InputAction> jump = Input::Find("Jump");
    Vec2 Value(const char* action) { return Input::Find(action)->Vector(); }
};

TEST_F(InputTest, AKeyPressesItsActionForAsLongAsItIsHeld) {
    int pressed = 0, released = 0;
    Ref<Object> owner = Make("Owner");
    jump->onPressed.Add(owner.Get(), [&] { ++pressed; });
    jump->onReleased.Add(owner.Get(), [&] { ++released; });
    Input::HoldKey(Key::Space);
    Frame();
    EXPECT_TRUE(jump->WasPressed());
    Frame();
    EXPECT_TRUE(jump->IsHeld());
    EXPECT_FALSE(jump->WasPressed());
    Input::HoldKey(Key::Space, false);
    Frame();
    EXPECT_TRUE(jump->WasReleased());
    EXPECT_EQ(pressed, 1);
    EXPECT_EQ(released, 1);
}

TEST_F(InputTest, TapsShorterThanAFrameAreNotLost) {
    Input::PressKey(Key::Space);
    Input::PressKey(Key::Space);
    Input::PressKey(Key::Enter);
    int presses = 0;
    // Each tap needs a frame down and a frame up, so two presses take several frames. Enter was
    // tapped last and must wait for both.
    for (int i = 0; i < 6; ++i) {
        Frame();
        presses += jump->WasPressed();
        EXPECT_TRUE(presses == 2 || !Input::IsHeld(Key::Enter)) << "on a screen keys keep their order";
    }
    EXPECT_EQ(presses, 2);
    EXPECT_FALSE(jump->IsHeld());

    // Each entry lists the trigger's positions within one frame. A pull that comes and goes still
    // counts as held for that frame, while 0 followed by 1 gives a frame of release first and the
    // new pull in the next.
    struct {
        std::vector<float> pulls;
        bool held;
    } frames[] = {{{0.5f, 1, 0.55f, 0}, true}, {{}, false}, {{0.6f, 0.5f, 0.6f, 0}, true}, {{}, false}, {{1}, true}, {{0, 1}, false}, {{}, true}};
    for (const auto& [pulls, held] : frames) {
        for (float pull : pulls) Input::MoveStick("pad:RightTrigger", {pull, 0});
        Frame();
        EXPECT_EQ(Input::Find("Fire")->IsHeld(), held);
    }
}

TEST_F(InputTest, WhoTapsFasterThanFramesComeHoldsNothingElseUp) {
    Input::SetCursorLocked(true);
    for (int i = 0; i < 9; ++i) {
        Input::PressKey(Key::Space);
        Input::Click({100, 50});
        Input::TouchDown(7, {50, 50});
        Input::TouchUp(7);
    }
    // With the cursor locked W does not queue behind the waiting taps, unlike Enter in the test
    // above.
    Input::HoldKey(Key::W);
    Frame();
    EXPECT_EQ(Value("Movement"), Vec2(0, 1));

    // The taps that still wait aren't meant for the screen that opens.
    Input::SetCursorLocked(false);
    Frame();
    EXPECT_TRUE(Input::Pointers()[0].released);
    EXPECT_TRUE(Input::WasReleased(Key::Space));
    // The first frame lets go of what was down; a tap still waiting would show up in the second. W
    // is really held and stays.
    Frame();
    EXPECT_FALSE(Input::Pointers()[0].pressed);
    EXPECT_FALSE(Input::WasPressed(Key::Space));
    EXPECT_TRUE(Input::IsHeld(Key::W));
}

TEST_F(InputTest, KeysAddUpToADirectionAndOppositeOnesCancel) {
    Input::HoldKey(Key::W);
    Input::HoldKey(Key::D);
    Frame();
    EXPECT_EQ(Value("Movement"), Vec2(1, 1));
    Input::HoldKey(Key::Up);  // a second key for the same way adds nothing
    Frame();
    EXPECT_EQ(Value("Movement"), Vec2(1, 1));
    Input::HoldKey(Key::A);
    Frame();
    EXPECT_EQ(Value("Movement"), Vec2(0, 1));
}

TEST_F(InputTest, SticksHaveADeadZoneAndBeginAtZeroBeyondIt) {
    struct Case { float pushed, read; };
    // The dead zone is 0.15 and the rest is stretched to the full range: (0.575 - 0.15) / 0.85 =
    // 0.5.
    for (Case c : {Case{0.1f, 0}, {0.15f, 0}, {0.575f, 0.5f}, {1, 1}}) {
        Input::MoveStick("pad:LeftStick", {0, c.pushed});
        Frame();
        EXPECT_NEAR(Value("Movement").y, c.read, 0.001f) << c.pushed;
    }
    Input::MoveStick("pad:RightTrigger", {0.9f, 0});
    Frame();
    EXPECT_TRUE(Input::Find("Fire")->IsHeld());
}

TEST_F(InputTest, OnScreenControlsDriveTheActionsTheyAreNamedAfter) {
    // Read as given, with no dead zone: a push of length 0.5 would otherwise shrink to about 0.41.
    Input::ScreenStick("Movement", {0.3f, -0.4f});
    Input::ScreenButton("Jump", true);
    // Movements add up within a frame and are gone in the next, whereas the stick keeps its
    // position.
    Input::ScreenMoved("Mouse Look", {5, 1});
    Input::ScreenMoved("Mouse Look", {2, 1});
    Frame();
    EXPECT_EQ(Value("Movement"), Vec2(0.3f, -0.4f));
    EXPECT_TRUE(jump->WasPressed());
    EXPECT_EQ(Value("Mouse Look"), Vec2(7, 2));
    EXPECT_EQ(Input::LastDevice(), InputDevice::Touch);
    Frame();
    EXPECT_EQ(Value("Mouse Look"), Vec2(0));
    EXPECT_EQ(Value("Movement"), Vec2(0.3f, -0.4f));
}

TEST_F(InputTest, TheMouseDrivesActionsOnlyWhileTheCursorIsLocked) {
    Ref<InputAction> fire = Input::Find("Fire");
    Input::MouseButton(true);
    Input::TurnWheel({0, 1});
    Frame();
    EXPECT_FALSE(fire->IsHeld());
    EXPECT_EQ(Input::Find("Item Change")->Value(), 0);
    EXPECT_EQ(Input::Wheel().y, 1);
    // The click that closed a screen must not become a punch.
    Input::SetCursorLocked(true);
    Frame();
    EXPECT_FALSE(fire->IsHeld());
    // Letting go and pressing again take a frame each, so fire is pressed only in the second; the
    // wheel is read in the first.
    Input::MouseButton(false);
    Input::MouseButton(true);
    Input::TurnWheel({0, -1});
    Frame();
    EXPECT_EQ(Input::Find("Item Change")->Value(), -1);
    Frame();
    EXPECT_TRUE(fire->WasPressed());
}

TEST_F(InputTest, ADisabledActionReadsAsNothingAndWaitsForAFreshPress) {
    Input::HoldKey(Key::Space);
    Frame();
    jump->SetEnabled(false);
    EXPECT_FALSE(jump->IsHeld());
    Frame();
    EXPECT_FALSE(jump->WasReleased());
    // Space is still down from before, and a key held over does not press the action again.
    jump->SetEnabled(true);
    Frame();
    EXPECT_FALSE(jump->IsHeld());
    Input::HoldKey(Key::Space, false);
    Input::HoldKey(Key::Space);
    Frame(2);
    EXPECT_TRUE(jump->WasPressed());
}

TEST_F(InputTest, AConsumedKeyDrivesNothingUntilLetGo) {
    Input::HoldKey(Key::Escape);
    Frame();
    // Escape drives both Cancel and Menu, so consuming one has to silence the other, already in
    // the same frame.
    Input::Consume("Cancel");
    EXPECT_FALSE(Input::Find("Menu")->WasPressed());
    Frame();
    EXPECT_FALSE(Input::Find("Menu")->IsHeld());
    Input::HoldKey(Key::Escape, false);
    Input::PressKey(Key::Escape);
    Frame(2);
    EXPECT_TRUE(Input::Find("Menu")->WasPressed());
}

TEST_F(InputTest, WhileTypingKeysWriteAndDoNothingElse) {
    Input::SetTyping(true);
    Input::HoldKey(Key::Space);
    Input::TypeText("é ");
    Frame();
    EXPECT_EQ(Input::TypedText(), "é ");
    EXPECT_EQ(Input::TypedKeys(), std::vector<Key>{Key::Space});
    // Space went down while typing, so it counts as held but must not become a jump.
    Input::SetTyping(false);
    Frame();
    EXPECT_TRUE(Input::IsHeld(Key::Space));
    EXPECT_FALSE(jump->IsHeld());
}

TEST_F(InputTest, ThePlayersBindingsSurviveAsText) {
    ASSERT_TRUE(jump->Rebind(0, "key:B"));
    std::string saved = Input::SaveRebinds();
    // After saving, Jump is reset and Drop changed, so that loading has to undo both.
    jump->ResetBinding(0);
    Input::Find("Drop")->Rebind(0, "key:P");

    Input::LoadRebinds("");
    EXPECT_TRUE(Input::Find("Drop")->IsRebound(0)) << "an empty text changes nothing";
    Input::LoadRebinds(saved);
    EXPECT_FALSE(Input::Find("Drop")->IsRebound(0)) << "a full one replaces all";
    EXPECT_EQ(jump->Bindings()[0].control, "key:B");
    Input::PressKey(Key::B);
    Frame();
    EXPECT_TRUE(jump->WasPressed());
    log::Capture log;
    // The id names the binding by its default control; the unknown path is reported and the
    // default stays.
    Input::LoadRebinds(R"({"bindings": [{"action": "Jump", "id": "key:Space", "path": "key:Nonsense"}]})");
    EXPECT_EQ(jump->Bindings()[0].control, "key:Space");
    EXPECT_TRUE(log.Has("key:Nonsense"));
}

TEST_F(InputTest, ListensForTheNextControlWithoutActingOnIt) {
    std::vector<std::string> heard;
    auto listen = [&] { Input::ListenForControl(nullptr, [&](std::string control) { heard.push_back(control); }); };
    listen();
    Input::PressKey(Key::Space);
    Frame();
    EXPECT_FALSE(jump->IsHeld());
    Frame();
    listen();
    Input::PressKey(Key::Escape);
    Frame(2);
    Input::PressKey(Key::Space);
    Frame();
    EXPECT_TRUE(jump->WasPressed());
    EXPECT_EQ(heard, (std::vector<std::string>{"key:Space", ""}));
    EXPECT_EQ(Input::ControlText("key:LeftShift"), "Left Shift");
    EXPECT_EQ(Input::ControlText("mouse:Right"), "Mouse Right");
}

TEST_F(InputTest, AClickOfTheMouseIsDownThenUp) {
    Input::Click({100, 50});
    // The click keeps the place where it was made; moving on before the frame must not drag it
    // along.
    Input::MovePointer({300, 50});  // in the same, slow frame
    Frame();
    ASSERT_EQ(Input::Pointers().size(), 1u);
    EXPECT_TRUE(Input::Pointers()[0].pressed);
    EXPECT_EQ(Input::Pointers()[0].position, Vec2(100, 50));
    Frame();
    EXPECT_TRUE(Input::Pointers()[0].released);
    EXPECT_EQ(Input::Pointers()[0].position, Vec2(100, 50));
    Input::SetCursorLocked(true);
    Frame();
    EXPECT_TRUE(Input::Pointers().empty());
}

TEST_F(InputTest, FingersKeepTheirNumbersUntilLifted) {
    Input::SetCursorLocked(true);
    // With the cursor locked the mouse is no pointer, so the counts below are of fingers.
    Input::TouchDown(70, {1, 1});
    Input::TouchDown(80, {2, 2});
    Input::TouchMove(80, {5, 2});
    Frame();
    ASSERT_EQ(Input::Pointers().size(), 2u);
    int second = Input::Pointers()[1].id;
    Input::TouchUp(70);
    Frame();
    // A lifted finger stays listed for one frame at its last place. The other finger's move from 2
    // to 5, made before the first frame, shows only now, after the touch itself.
    EXPECT_TRUE(Input::Pointers()[0].released);
    EXPECT_EQ(Input::Pointers()[0].position, Vec2(1, 1));
    EXPECT_EQ(Input::Pointers()[1].moved, Vec2(3, 0));
    Frame();
    ASSERT_EQ(Input::Pointers().size(), 1u);
    EXPECT_EQ(Input::Pointers()[0].id, second);
    EXPECT_EQ(Input::PointerPosition(), Vec2(5, 2));
}

TEST_F(InputTest, ScriptedPlayActsOnActions) {
    // Press is a tap, down in one frame and up in the next; Hold lasts until Release, and an axis
    // keeps its value until it is set again.
    Input::Press("Jump");
    Input::Hold("Sprint");
    Input::SetAxis("Movement", Vec2(0, 1));
    Frame();
    EXPECT_TRUE(jump->WasPressed());
    Frame();
    EXPECT_TRUE(jump->WasReleased());
    EXPECT_TRUE(Input::Find("Sprint")->IsHeld());
    EXPECT_EQ(Value("Movement"), Vec2(0, 1));
    Input::Release("Sprint");
    Input::SetAxis("Movement", Vec2(0));
    Frame();
    EXPECT_TRUE(Input::Find("Sprint")->WasReleased());
    EXPECT_EQ(Value("Movement"), Vec2(0));
    log::Capture log;
    Input::Press("Fly");
    EXPECT_TRUE(log.Has("Fly"));
}
