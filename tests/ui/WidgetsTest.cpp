/*
 * Drives toggles, an option picker, a panel carousel and the reward strip through their public
 * calls and checks what is active, where it lies and which events were sent. The first three are
 * built from JSON or a template inside their test; the strip has a fixture that also sets up a
 * camera and opens and closes it. Places are read only after frames have passed where an animation
 * or the scrolling has to act first, and pausing shows which widgets keep their own time.
 */
#include "TestWorld.h"
#include "engine/ui/Ui.h"
#include "ui/UISelectionOption.h"
#include "ui/widgets/PromoCarouselScript.h"
#include "ui/widgets/SelectionToggleHandler.h"
#include "ui/widgets/UICarouselScroll.h"
#include "engine/render/Camera.h"
#include "ui/widgets/UIMinigameRewardCanvas.h"

using WidgetsTest = TestWorld;

TEST_F(WidgetsTest, OneToggleOfAGroupIsOn) {
    // Both buttons report to the group when they go on. Only A has alwaysToggle, so only A refuses
    // to go off when it is pressed again.
    Build(R"([{"name": "Group", "SelectionToggleHandler": {"toggleButtons": ["A", "B"]}, "children": [
        {"name": "A", "ButtonToggle": {"ToggleON": "On", "ToggleOFF": "Off", "alwaysToggle": true,
            "onToggleON": [{"on": "Group", "do": "SelectionToggleHandler.UntoggleOtherButton", "with": "A"}]},
         "children": [{"name": "On"}, {"name": "Off"}]},
        {"name": "B", "ButtonToggle": {
            "onToggleON": [{"on": "Group", "do": "SelectionToggleHandler.UntoggleOtherButton", "with": "B"}]}}]}])");
    auto group = The<SelectionToggleHandler>("Group");
    auto a = The<ButtonToggle>("A"), b = The<ButtonToggle>("B");
    int off = 0;
    a->onToggleOFF.Add(a.Get(), [&] { ++off; });
    group->Initialize();
    // Initialize sends A's off event once. When B later takes over, A goes off without the event,
    // so the count is still 1 at the end.
    EXPECT_EQ(off, 1);
    a->OnToggle();
    a->OnToggle();
    EXPECT_TRUE(a->isToggle()) << "pressed again it stays on";
    EXPECT_TRUE(Find("Group/A/On")->IsActive());
    EXPECT_FALSE(Find("Group/A/Off")->IsActive());
    group->UntoggleAll();
    EXPECT_TRUE(a->isToggle()) << "one is chosen";
    b->OnToggle();
    EXPECT_FALSE(a->isToggle());
    EXPECT_EQ(off, 1) << "quietly";
    b->OnToggle();
    EXPECT_FALSE(b->isToggle());
}

TEST_F(WidgetsTest, AnOptionStopsAtTheEnds) {
    Build(R"([{"name": "Canvas", "Canvas": {}, "children": [{"template": "ui/choice"}]}])");
    auto choice = The<UISelectionOption>("Choice");
    std::vector<std::pair<int, bool>> heard;
    choice->OnValueChanged.Add(choice.Get(), [&](int value, bool byPlayer) { heard.push_back({value, byPlayer}); });
    choice->Setup({"a", "b", "c"}, 1);
    // The second Setup replaces the first: two bars remain, not five. Neither call is heard by the
    // listener.
    choice->Setup({"a", "b"}, 1);
    Frame();
    EXPECT_EQ(Find("Canvas/Choice/Bars")->ChildCount(), 2);
    choice->ChangeOption(true);
    choice->ChangeOption(false);
    choice->SetCustomValue(7);
    // With two options the last index is 1. A step forward stays at 1 but is still reported, a
    // step back gives 0, and 7 is cut to 1 and reported as not made by the player.
    EXPECT_EQ(heard, (std::vector<std::pair<int, bool>>{{1, true}, {0, true}, {1, false}}));
}

TEST_F(WidgetsTest, PanelsTakeTurnsWhilePaused) {
    Build(R"([{"name": "Promo", "PromoCarouselScript": {"showingDur": 1, "selectorBtnList": ["B0", "B1"],
            "itemsList": [{"panel": "P0"}, {"panel": "P1"}, {"panel": "P2"}]}, "children": [
        {"name": "P0"}, {"name": "P1"}, {"name": "P2"},
        {"name": "B0", "PromoCarouselSelectorBtn": {"idx": 0, "carouselScript": "Promo"}},
        {"name": "B1", "PromoCarouselSelectorBtn": {"idx": 1, "carouselScript": "Promo"}}]},
        {"name": "Single", "PromoCarouselScript": {"showingDur": 1, "selectorBtnList": ["SB"], "itemsList": [{"panel": "SP"}]},
         "children": [{"name": "SP"}, {"name": "SB", "PromoCarouselSelectorBtn": {}}]}])");
    // Game time stands still from here on, so the panels can only change by a clock that ignores
    // the pause.
    Time::SetPauseFactor(0);
    auto shown = [&] {
        std::string all;
        for (const char* panel : {"P0", "P1", "P2"}) all += Find(panel)->IsActive() ? '1' : '0';
        return all;
    };
    // Taking 60 frames as a second, this is 0.5 s into the first panel. The next checks come at
    // 1.25 s in the second, and at 2.25 s in the first again.
    Frame(30);
    EXPECT_EQ(shown(), "100");
    Frame(45);
    EXPECT_EQ(shown(), "010");
    Frame(60);
    EXPECT_EQ(shown(), "100") << "the third has no button";
    The<PromoCarouselSelectorBtn>("B1")->OnClickBtn();
    EXPECT_EQ(shown(), "010");
    // The click came a quarter into a turn, which would have ended within these 50 frames. The
    // panel is still there, so a click starts the full second anew.
    Frame(50);
    EXPECT_EQ(shown(), "010") << "for its whole time";
    EXPECT_TRUE(Find("SP")->IsActive());
    // With a single panel there is nothing to choose, so its button is hidden.
    EXPECT_FALSE(Find("SB")->IsActive());
}

class RewardStripTest : public TestWorld {
  protected:
    RewardStripTest() {
        Build(R"([{"name": "Eyes", "position": [0, 0, 5], "Camera": {}}, {"template": "ui/reward-strip"}])");
        strip = The<UIMinigameRewardCanvas>("Reward strip");
        carousel = The<UICarouselScroll>("Reward strip/Panel/Carousel");
        line = Find("Reward strip/Panel/Carousel/Line");
        Run(0.5f);
    }
    void Open(int rewards, bool forget = false) {
        // The same picture is used for all rewards; only their number matters here.
        strip->AnimOpen(std::vector<Asset<Sprite>>(size_t(rewards), Asset<Sprite>("cart")), forget);
    }
    void Close() {
        strip->AnimClose();
        // The closing is animated, and what it leaves behind can be checked only after it has
        // ended.
        Run(0.5f);
    }
    /// The places of the icons as seen in the window, in their order.
    std::vector<float> Places() {
        std::vector<float> places;
        // The line moves and its icons change sides, so neither place alone tells where an icon is
        // seen.
        for (Object* icon : line->Children()) places.push_back(line->LocalPosition().x + icon->LocalPosition().x);
        return places;
    }
    Ref<UIMinigameRewardCanvas> strip;
    Ref<UICarouselScroll> carousel;
    Ref<Object> line;
};

TEST_F(RewardStripTest, StaysBetweenMapAndQuestWhereverThePlayerLooks) {
    Ref<Camera> eyes = The<Camera>("Eyes");
    // The last look is straight ahead again, so that the check after the loop can tell whether the
    // strip drifted.
    for (Vec3 look : {Vec3(0, 0, 0), Vec3(0, 25, 0), Vec3(0, -25, 0), Vec3(30, 20, 0), Vec3(0, 0, 0)}) {
        eyes->object()->SetPose({0, -0.3f, -1.5f}, FromEuler(look));
        Frame(2);
        for (float side : {-380.f, 380.f}) {
            // Divided by the width of the picture, so the bounds below are shares of it: both ends
            // stay in the middle 44 percent.
            const Vec3 seen = eyes->WorldToScreen(strip->object()->ToWorld({side, 0, 0})) / eyes->PictureSize().x;
            EXPECT_GT(seen.x, 0.28f) << look.x << " " << look.y;
            EXPECT_LT(seen.x, 0.72f) << look.x << " " << look.y;
        }
    }
    EXPECT_NEAR(strip->object()->Position().x, 0, 0.01f) << "it is back at its place";
}

TEST_F(RewardStripTest, LongStripsGoRoundWithoutAGap) {
    // The window reaches from -329 to 329, 658 wide, and icons stand 100 apart. To scroll by one
    // step without a gap it takes about 758. Seven icons cover 6 * 100 + 90 = 690 and are laid out
    // twice, eight cover 790 and suffice.
    for (auto [rewards, icons] : {std::pair{7, 14}, {8, 8}}) {
        Open(rewards);
        ASSERT_EQ(line->ChildCount(), icons);
        Ref<Object> first = line->Child(0);
        bool changedSides = false;
        for (int frame = 0; frame < 60 * 20; ++frame) {
            Frame();
            // The icon that was first has become the last one: the strip goes round by moving
            // icons to the other end.
            changedSides |= line->Child(icons - 1) == first;
            std::vector<float> places = Places();
            ASSERT_LT(places.front() - 45, -329) << "a gap at the left";
            ASSERT_GT(places.back() + 45, 329) << "a gap at the right";
            for (size_t i = 1; i < places.size(); ++i) ASSERT_NEAR(places[i] - places[i - 1], 100, 0.1f);
        }
        EXPECT_TRUE(changedSides);
        Time::SetPauseFactor(0);
        float before = Places().front();
        Frame(10);
        // Unlike the panel carousel, the strip stands still while the game is paused.
        EXPECT_EQ(Places().front(), before);
        Time::SetPauseFactor(1);
        Close();
    }
}

TEST_F(RewardStripTest, ADraggedStripFollowsTheFingerEitherWay) {
    Open(8);
    Run(0.5f);
    PointerEvent finger;
    carousel->OnBeginDrag(finger);
    std::vector<float> before = Places();
    Run(1);
    EXPECT_EQ(Places(), before) << "held still";
    // A pull of more than three steps in a single frame. Icons have to change sides several times
    // at once, or the left part of the window would be empty.
    carousel->content->SetAnchoredPosition(carousel->content->AnchoredPosition() + Vec2(350, 0));
    Frame();
    EXPECT_LE(Places().front(), -290);
    EXPECT_LE(Places().back(), 390);
    carousel->OnEndDrag(finger);
    before = Places();
    Run(0.1f);
    // Once the finger is lifted it scrolls by itself again.
    EXPECT_NE(Places(), before);
}

TEST_F(RewardStripTest, ShortStripsStandStillAndIconsAreUsedAgain) {
    Open(6);
    Run(1);
    // Six icons cover 5 * 100 + 90 = 590, less than the window, so they are shown once and don't
    // move.
    EXPECT_NEAR(Places().front(), -295 + 40, 0.1f);
    Ref<Object> icon = line->Child(0);
    Close();
    EXPECT_FALSE(strip->isUIShowed());
    Open(6);
    // Closed without forgetting, the strip keeps its icons, and the next opening takes the same
    // objects.
    EXPECT_EQ(line->Child(0), icon);
    EXPECT_NEAR(Places().front(), -295 + 40, 0.1f) << "not further each time";
    // The player turns back while it closes.
    strip->AnimClose();
    // The opening must win over the closing still under way, or the end of that one would hide the
    // strip a moment later.
    Open(6);
    Run(1);
    EXPECT_TRUE(strip->isUIShowed());
    EXPECT_NEAR(Find("Reward strip/Panel")->LocalScale().x, 1, 0.01f);
    Close();
    // Repeated so that icons that were not given back would be missing in a later round.
    for (int i = 0; i < 4; ++i) {
        Open(60, true);
        EXPECT_EQ(line->ChildCount(), 45) << "as many as there are";
        Close();
        EXPECT_EQ(line->ChildCount(), 0);
    }
    // An empty list has to be survived; nothing else is checked.
    Open(0);
    Close();
}
