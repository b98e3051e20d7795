/*
 * Starts tweens on objects made for the purpose, lets a set time pass and reads where they stand.
 * The checks lie before, between and after the moments when a delay or a movement ends, so the
 * durations in the presets and the times that are run belong together: changing one means working
 * out the other again. The presets are tried alone first, then through the parts built on them:
 * opening panels, buttons and movers along waypoints.
 */
#include "TestWorld.h"
#include "core/animation/AnimationClickDownAndUp.h"
#include "core/animation/AnimationOpenClose.h"
#include "core/animation/TweenAnimationController.h"
#include "core/animation/TweenWaypointMovement.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Rect.h"

using AnimationTest = TestWorld;

// Custom makes the preset use ValueTo, here the same size on all three axes.
static TweenAnimationData ScaleTo(float size, float seconds) {
    TweenAnimationData preset;
    preset.AnimationTypeEnum = AnimationType::Scale;
    preset.ValueToUsedEnum = ValueUsed::Custom;
    preset.ValueTo = Vec3(size);
    preset.Duration = seconds;
    return preset;
}

TEST_F(AnimationTest, APresetMovesARectangleBySomething) {
    Ref<Object> panel = Make("Panel", Make<Canvas>("Canvas")->object());
    Rect& rect = Rect::Of(*panel);
    rect.SetAnchors({0, 0}, {0, 0});
    rect.SetAnchoredPosition({10, 0});
    TweenAnimationData preset;
    preset.AnimationTypeEnum = AnimationType::LocalMovement;
    preset.ValueToUsedEnum = ValueUsed::Custom;
    preset.ValueTo = {0, 50, 0};
    // The value is added to where the panel stands: (10, 0) and (0, 50) make (10, 50). Without it
    // the panel would end at (0, 50).
    preset.IsAddValueFrom = true;
    preset.Duration = 0.2f;
    TweenAnimationController::Animate(panel, preset);
    Run(0.3f);
    EXPECT_EQ(rect.AnchoredPosition(), Vec2(10, 50));
}

TEST_F(AnimationTest, TheStartValueComesBeforeTheDelayAndTheOldOneComesBack) {
    Ref<Object> thing = Make("Thing");
    TweenAnimationData preset = ScaleTo(2, 0.3f);
    preset.ValueFromUsedEnum = ValueUsed::Custom;
    preset.ValueFrom = Vec3(0.5f);
    preset.StartDelay = 1;
    preset.ChangeBackToOrigValue = true;
    TweenAnimationController::Animate(thing, preset);
    // No time has passed yet: the start value is set by the call itself and then held through the
    // delay.
    EXPECT_EQ(thing->LocalScale(), Vec3(0.5f));
    Run(0.9f);
    EXPECT_EQ(thing->LocalScale(), Vec3(0.5f));
    // Now at 1.35 seconds. The delay of 1 and the movement of 0.3 are over at 1.3, and the end
    // value still stands. By 1.55 the scale from before the animation must be back.
    Run(0.45f);
    EXPECT_EQ(thing->LocalScale(), Vec3(2));
    Run(0.2f);
    EXPECT_EQ(thing->LocalScale(), Vec3(1));
}

TEST_F(AnimationTest, OnlyRealTimePresetsRunWhilePaused) {
    Ref<Object> halted = Make("Halted"), moving = Make("Moving");
    TweenAnimationData preset = ScaleTo(2, 0.1f);
    Time::SetPauseFactor(0);
    TweenAnimationController::Animate(halted, preset);
    // Changed after the first call, and the object already started must not take it up.
    preset.IgnoreTimeScale = true;
    TweenAnimationController::Animate(moving, preset);
    Run(0.5f);
    EXPECT_EQ(halted->LocalScale(), Vec3(1));
    EXPECT_EQ(moving->LocalScale(), Vec3(2));
}

TEST_F(AnimationTest, AClosedPanelHidesAndAnInterruptedOpeningStaysMarked) {
    auto panel = Make<AnimationOpenClose>("Panel");
    panel->AnimOpen = ScaleTo(1, 0.5f);
    panel->AnimClose = ScaleTo(0, 0.2f);
    panel->AnimClose.StartDelay = 0.1f;
    panel->ButtonAnimationOpen();
    Run(0.1f);
    panel->ButtonAnimationClose();
    // Closing began at 0.1 seconds and ends at 0.4, after a delay of 0.1 and a movement of 0.2.
    // This check comes at 0.35, the next at 0.5.
    Run(0.25f);
    EXPECT_TRUE(panel->object()->IsActive());
    EXPECT_TRUE(panel->IsAnimatingClose());
    Run(0.15f);
    EXPECT_FALSE(panel->object()->IsActive());
    EXPECT_FALSE(panel->IsAnimating());
    // The opening was cut off and never finished, so its mark stays until a later opening runs to
    // its end.
    EXPECT_TRUE(panel->IsAnimatingOpen());
    panel->ButtonAnimationOpen();
    Run(0.6f);
    EXPECT_FALSE(panel->IsAnimatingOpen());
}

TEST_F(AnimationTest, AReleasedButtonThatIsPointedAtStaysLarge) {
    auto feedback = Make<AnimationClickDownAndUp>("Button");
    feedback->ShrinkAndGrowOnHover();
    Ref<Object> button(feedback->object());
    // Gives the animation time to settle before the size is read.
    auto size = [&] {
        Run(0.2f);
        return button->LocalScale().x;
    };
    PointerEvent event;
    feedback->OnPointerEnter(event);
    EXPECT_FLOAT_EQ(size(), 1.15f);
    feedback->OnPointerDown(event);
    EXPECT_FLOAT_EQ(size(), 0.75f);
    // The pointer hasn't left, so release leads back to the hover size and not to 1.
    feedback->OnPointerUp(event);
    EXPECT_FLOAT_EQ(size(), 1.15f);
    feedback->OnPointerExit(event);
    EXPECT_FLOAT_EQ(size(), 1);
}

TEST_F(AnimationTest, AMoverGoesRoundAndStartsOverWhenShownAgain) {
    Build(R"([{"name": "A", "position": [0, 0, 0]}, {"name": "B", "position": [10, 0, 0]}, {"name": "C", "position": [10, 0, 10]},
              {"name": "Boat", "TweenWaypointMovement": {"waypoints": [
                  {"target": "A", "duration": 1}, {"target": "B", "duration": 1}, {"target": "C", "duration": 1}]}}])");
    Ref<Object> boat = Find("Boat");
    Run(1);
    EXPECT_NEAR(Distance(boat->Position(), {10, 0, 0}), 0, 0.1f);
    // Three seconds in all: past B and C and back to A, which closes the round.
    Run(2);
    EXPECT_NEAR(Distance(boat->Position(), {0, 0, 0}), 0, 0.3f);
    // Halfway between B and C by now, so standing at A afterwards can only come from being shown
    // again. No frame runs before the check.
    Run(1.5f);
    boat->SetActive(false);
    boat->SetActive(true);
    EXPECT_EQ(boat->Position(), Vec3(0));
}
