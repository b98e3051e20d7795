/*
 * Drives actions through controls on the screen, with two fingers at once. Touches go into Input,
 * the stick and the button turn them into the controls "screen:Walk" and "screen:Jump", and the
 * bindings carry these to the actions that are read back. Frames must pass between a touch and its
 * check. The second half makes sure that nothing stays held when the controls go away or the
 * fingers are lifted from outside.
 */
#include "TestWorld.h"
#include "engine/input/Input.h"
#include "engine/input/InputSystem.h"
#include "engine/ui/TouchControls.h"
#include "engine/ui/Ui.h"

using TouchControlsTest = TestWorld;

TEST_F(TouchControlsTest, TwoThumbsDriveTheirActions) {
    InputActions actions;
    ASSERT_TRUE(FromText(actions.maps, R"([{"name": "Play", "actions": [
        {"name": "Jump", "bindings": [{"control": "screen:Jump"}]},
        {"name": "Walk", "kind": "Vector", "bindings": [{"control": "screen:Walk"}]}]}])"));
    Input::SetActions(actions);
    Build(R"([{"name": "C", "Canvas": {}, "children": [
      {"template": "ui/touch-stick", "name": "Stick", "TouchStick": {"control": "Walk"}},
      {"template": "ui/touch-button", "name": "Jump", "Rect": {"anchor": "BottomRight"}, "TouchButton": {"control": "Jump"}}]}])");
    Frame();
    Input::TouchDown(7, {400, 300});
    Input::TouchDown(8, {1880, 40});
    Frame(2);
    EXPECT_TRUE(Input::Find("Jump")->IsHeld());
    // Moves 700 units up, far beyond the stick's reach; the vector must stop at length 1.
    Input::TouchMove(7, {400, 1000});
    Frame(2);
    EXPECT_NEAR(Input::Find("Walk")->Vector().y, 1, 0.01f);
    EXPECT_NEAR(Input::Find("Walk")->Vector().x, 0, 0.01f);
    EXPECT_NEAR(Find("C/Stick/Base")->Position().x, 400, 1) << "the stick came to the thumb";

    // A screen that opens switches the controls off while they are held.
    Find("C")->SetActive(false);
    // Neither finger has been lifted, yet both actions must let go, or the player would keep
    // walking behind the opened screen.
    Frame(2);
    EXPECT_FALSE(Input::Find("Jump")->IsHeld());
    EXPECT_EQ(Input::Find("Walk")->Vector(), Vec2(0));
    Find("C")->SetActive(true);
    Input::TouchUp(7);
    Input::TouchUp(8);
    Frame(2);
    // The base had moved to the thumb at 400; once released it goes back to its resting place.
    EXPECT_NEAR(Find("C/Stick/Base")->Position().x, 250, 1);

    // The player turns to another program.
    Input::TouchDown(7, {400, 300});
    Frame();
    Input::TouchMove(7, {400, 1000});
    Frame(2);
    EXPECT_NEAR(Input::Find("Walk")->Vector().y, 1, 0.01f);
    // Ends the touches without a TouchUp; the stick must return to zero just as it does for a
    // lifted finger.
    TheWorld().Get<InputSystem>().LiftFingers();
    Frame(2);
    EXPECT_EQ(Input::Find("Walk")->Vector(), Vec2(0));
}
