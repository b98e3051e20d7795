/*
 * Builds small scenes from JSON text, lets game time run and compares places, sizes, colours and
 * transparency with what the tweening widgets should have reached by then. Build comes first,
 * since The and Find look objects up by the names given there. Run and Frame then move the clock,
 * and several checks deliberately follow a call without either, to show that its effect is
 * immediate.
 */
#include "TestWorld.h"
#include "engine/ui/Image.h"
#include "ui/widgets/BaseTweenAnimation.h"
#include "ui/widgets/MainMenuUIAnimator.h"
#include "ui/widgets/PingPongLoop.h"

using TweenWidgetsTest = TestWorld;

TEST_F(TweenWidgetsTest, ALoopSwingsBetweenItsStartAndAnOffset) {
    Build(R"([{"name": "Arrow", "position": [3, 1, 0],
               "PingPongLoop": {"_valueTo": [0, 10, 0, 0], "_easingType": "Linear", "_valueFinal": [5, 5, 5, 0]}}])");
    auto loop = The<PingPongLoop>("Arrow");
    // Both begin outside the swing, so the first frame replaces them. Start height 1 and offset 10
    // give a swing from 1 to 11.
    float low = 100, high = -100;
    for (int i = 0; i < 300; ++i) {
        Frame();
        low = std::min(low, Find("Arrow")->LocalPosition().y);
        high = std::max(high, Find("Arrow")->LocalPosition().y);
    }
    EXPECT_NEAR(low, 1, 0.3f);
    EXPECT_NEAR(high, 11, 0.3f);

    Run(0.5f);
    loop->SetEnabled(false);
    Vec3 stopped = Find("Arrow")->LocalPosition();
    Run(0.3f);
    EXPECT_EQ(Find("Arrow")->LocalPosition(), stopped);
    loop->SetEnabled(true);
    // One way takes about a second. Begun afresh from y 1 it reaches 1 + 10 = 11, while an offset
    // added to the place where it stopped would end elsewhere.
    Run(0.99f);
    EXPECT_NEAR(Find("Arrow")->LocalPosition().y, 11, 0.3f) << "counted from the first start, not from here";

    loop->StopLoop();
    // Stopping puts it exactly at the far end, within the call.
    EXPECT_EQ(Find("Arrow")->LocalPosition(), Vec3(3, 11, 0));
    int done = 0;
    loop->onAnimateToFinalComplete.Add(loop.Get(), [&] { ++done; });
    loop->AnimateToFinal();
    Run(3);
    EXPECT_EQ(done, 1);
    // The final value is a place and not an offset: y goes from 11 to 5, not to 16.
    EXPECT_EQ(Find("Arrow")->LocalPosition(), Vec3(5));
}

TEST_F(TweenWidgetsTest, ALoopOfColours) {
    Build(R"([{"name": "Canvas", "Canvas": {}, "children": [{"name": "Lamp", "Image": {"color": "#ff0000"},
        "PingPongLoop": {"_animationType": "Color", "_isValueToAddition": false, "_valueTo": [0, 0, 1, 0.5],
                         "_easingType": "Linear"}}]}])");
    // Without addition the target replaces the colour: red falls from 1 to 0, where adding 0 would
    // leave it at 1. The fourth number is alpha.
    Run(0.99f);
    Color color = The<Image>("Lamp")->GetColor();
    EXPECT_NEAR(color.b, 1, 0.05f);
    EXPECT_NEAR(color.r, 0, 0.05f);
    EXPECT_NEAR(color.a, 0.5f, 0.05f);
}

TEST_F(TweenWidgetsTest, ASpringingSizeComesBackHoweverItEnds) {
    Build(R"([{"name": "Box", "scale": 2, "ScaleTween": {"_finalScale": [4, 4, 4], "_returnValueAfterAnimation": true}}])");
    auto tween = The<ScaleTween>("Box");
    auto scale = [&] { return Find("Box")->LocalScale().x; };
    for (const char* end : {"done", "cancelled", "started again", "hidden"}) {
        tween->DoTweenAnimation();
        Run(0.5f);
        EXPECT_GT(scale(), 2.5f) << end;
        if (end == std::string("done")) Run(1);
        if (end == std::string("cancelled")) tween->CancelTween();
        if (end == std::string("started again")) tween->DoTweenAnimation();
        if (end == std::string("hidden")) Find("Box")->SetActive(false);
        // No frame passes after cancelling, restarting or hiding, so the size must be 2 again
        // within the call. A restart that began from the size of the moment would fail here.
        EXPECT_EQ(scale(), 2) << end;
    }
}

TEST_F(TweenWidgetsTest, AChanceMoveStaysWithItsParent) {
    Build(R"([{"name": "Cart", "position": [100, 0, 0], "children": [{"name": "Fly", "position": [1, 0, 0],
        "RandomizeMoveTween": {"_randXMove": [2, 3], "_randYMove": [0, 0], "_randZMove": [0, 0]}}]}])");
    auto tween = The<RandomizeMoveTween>("Fly");
    tween->DoTweenAnimation();
    // The second start must not add a second move: one ends at 1 + 2 to 1 + 3, two would reach at
    // least 5. World places would lie beyond 100.
    tween->DoTweenAnimation();
    Run(1.5f);
    float x = Find("Fly")->LocalPosition().x;
    EXPECT_GE(x, 3);
    EXPECT_LE(x, 4);
}

TEST_F(TweenWidgetsTest, AScreenSlidesIn) {
    Build(R"([{"name": "Canvas", "Canvas": {}, "MainMenuUIAnimator": {"Components": [
        {"component": "Play", "canvasGroup": "Play", "StartPos": [-500, 0, 0], "EndPos": [20, 0, 0],
         "animationDuration": 1, "animationDelay": 0.5}]},
        "children": [{"name": "Play", "Rect": {}, "CanvasGroup": {}}]}])");
    auto rect = The<Rect>("Play");
    auto group = The<CanvasGroup>("Play");
    // The slide begins at about 1.5 s, later than the delay of 0.5 alone: nothing has moved at
    // 1.4, half is done at 2.0 and all of it before 2.7.
    Run(1.4f);
    EXPECT_EQ(rect->AnchoredPosition().x, -500);
    EXPECT_EQ(group->alpha, 0);
    Run(0.6f);
    EXPECT_NEAR(group->alpha, 0.5f, 0.1f);
    Run(0.7f);
    EXPECT_EQ(rect->AnchoredPosition().x, 20);
    EXPECT_EQ(group->alpha, 1);
}
