/*
 * Checks where rectangles end up on the screen, given their anchors, margins, pivots and parents.
 * The tests build a canvas, usually let a frame pass, and compare world corners with numbers
 * worked out by hand. On these canvases world coordinates are screen pixels, while sizes and
 * margins are written in canvas units, so expected values are scaled wherever the screen differs
 * from the reference size. Changes made from code are also checked without a frame in between,
 * since a rectangle must answer with its new place at once.
 */
#include "engine/ui/Rect.h"

#include "TestWorld.h"
#include "engine/Tween.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Ui.h"

using RectTest = TestWorld;

namespace {

// Compares two opposite corners, 0 as the lower left and 2 as the upper right, which is enough for
// boxes that aren't rotated. The path name tells which rectangle failed.
void ExpectBox(const Ref<Rect>& rect, Vec2 min, Vec2 max) {
    auto corners = rect->WorldCorners();
    EXPECT_NEAR(corners[0].x, min.x, 0.1f) << rect->object()->PathName();
    EXPECT_NEAR(corners[0].y, min.y, 0.1f) << rect->object()->PathName();
    EXPECT_NEAR(corners[2].x, max.x, 0.1f) << rect->object()->PathName();
    EXPECT_NEAR(corners[2].y, max.y, 0.1f) << rect->object()->PathName();
}

}  // namespace

TEST_F(RectTest, AnchorsFollowEveryShapeOfScreen) {
    Build(R"([{"name": "C", "Canvas": {}, "children": [
        {"name": "Corner", "Rect": {"anchor": "TopRight", "position": [-20, -10], "size": [300, 90]}},
        {"name": "Middle", "Rect": {"size": [200, 100]}},
        {"name": "Filling", "Rect": {"anchor": "Stretch", "margins": [10, 20, 30, 40]}, "children": [
            {"name": "Half", "Rect": {"anchor": [0, 0.5, 1, 1], "margins": 0}}]},
        {"name": "Bar", "Rect": {"anchor": "StretchTop", "margins": [5, 7, 5, 0], "size": [0, 50]}}]}])");
    // Canvas units for a screen: the scale is the smaller of width / 1920 and height / 1080, so
    // the reference area always fits. For 1440 by 1080 it is 0.75, which gives 1920 by 1440 units;
    // a wider screen gains width instead, as 2400 by 1080 does.
    struct {
        Vec2 screen, units;
    } cases[] = {{{1920, 1080}, {1920, 1080}}, {{2400, 1080}, {2400, 1080}}, {{1440, 1080}, {1920, 1440}}, {{960, 540}, {1920, 1080}}};
    for (const auto& one : cases) {
        Ui::SetScreenSize(one.screen);
        Frame();
        float s = one.screen.x / one.units.x;
        Vec2 all = one.units;
        EXPECT_EQ(The<Canvas>("C")->Size(), all);
        // The corner named by the anchor is also the pivot: the right edge stands 20 units from
        // the side and the left one 300 further, at 320. Likewise the top is at 10 and the bottom
        // at 100.
        ExpectBox(The<Rect>("C/Corner"), Vec2(all.x - 320, all.y - 100) * s, Vec2(all.x - 20, all.y - 10) * s);
        ExpectBox(The<Rect>("C/Middle"), (all / 2.f - Vec2(100, 50)) * s, (all / 2.f + Vec2(100, 50)) * s);
        // Margins go left, top, right, bottom, while the box is given from its lower left corner,
        // so 40 comes second here.
        ExpectBox(The<Rect>("C/Filling"), Vec2(10, 40) * s, Vec2(all.x - 30, all.y - 20) * s);
        // Half takes the upper half of its parent, not of the canvas. The parent is all.y - 60
        // high; with 1080 units the lower edge lies at 40 + 510 = 550.
        ExpectBox(The<Rect>("C/Filling/Half"), Vec2(10, 40 + (all.y - 60) / 2) * s, Vec2(all.x - 30, all.y - 20) * s);
        // StretchTop takes its width from the margins and its height from the size: 7 units below
        // the top edge and 50 high, so it ends at 57.
        ExpectBox(The<Rect>("C/Bar"), Vec2(5, all.y - 57) * s, Vec2(all.x - 5, all.y - 7) * s);
    }
}

TEST_F(RectTest, StaysWhereItsObjectWasMoved) {
    Build(R"([{"name": "C", "Canvas": {}, "children": [{"name": "A", "Rect": {"anchor": "BottomLeft", "size": [100, 100]}}]}])");
    Ref<Rect> rect = The<Rect>("C/A");
    Frame();
    // On a screen canvas the world is the screen: a dragged thing follows the pointer.
    rect->object()->SetPosition({500, 300, 0});
    // Read before the next frame: moving the object must change the anchored position at once, and
    // the following frame must not put it back.
    EXPECT_EQ(rect->AnchoredPosition(), Vec2(500, 300));
    Frame();
    ExpectBox(rect, {500, 300}, {600, 400});

    Tween::MoveAnchored(rect->object(), {0, 40}, 0.5f);
    // A little longer than the tween's 0.5 seconds, so it has arrived.
    Run(0.6f);
    ExpectBox(rect, {0, 40}, {100, 140});

    // Moved to another parent it keeps its place on the screen, or its anchored one.
    Build(R"([{"name": "D", "Canvas": {}, "children": [{"name": "In", "Rect": {"anchor": "BottomLeft", "position": [200, 200]}}]}])");
    Frame();
    // Changing the parent leaves the box on the screen where it was, although In starts at (200,
    // 200). An anchored position set afterwards counts from the new parent: 200 + 5 = 205.
    rect->object()->SetParent(Find("D/In"));
    Frame();
    ExpectBox(rect, {0, 40}, {100, 140});
    rect->SetAnchoredPosition({5, 5});
    ExpectBox(rect, {205, 205}, {305, 305});
}

// No frame runs in this test, so the corners must be right straight after a setter.
TEST_F(RectTest, KnowsItsPlaceAtOnce) {
    Build(R"([{"name": "C", "Canvas": {}}])");
    Ref<Object> made = Make("New", Find("C"));
    made->Add<Rect>()->SetSize({50, 50});
    made->Get<Rect>()->SetAnchors({1, 1}, {1, 1});
    // The anchor is the canvas corner (1920, 1080), but the pivot is still the middle, so the box
    // of 50 reaches 25 units past the screen. With the pivot at (1, 1) it moves wholly inside,
    // from 1870 to 1920.
    ExpectBox(made->Get<Rect>(), {1895, 1055}, {1945, 1105});
    made->Get<Rect>()->SetPivot({1, 1});
    ExpectBox(made->Get<Rect>(), {1870, 1030}, {1920, 1080});
    EXPECT_TRUE(made->Get<Rect>()->Contains({1900, 1050}));
    EXPECT_FALSE(made->Get<Rect>()->Contains({1800, 1050}));
}

TEST_F(RectTest, SafeAreaGivesWayToTheNotch) {
    Build(R"([{"name": "C", "Canvas": {}, "children": [{"name": "Safe", "SafeArea": {"right": false}}]}])");
    Ui::SetScreenSize({960, 540});
    // Margins are left, top, right, bottom in pixels of the screen, not in units: the scale here
    // is 0.5, yet 40 stays 40. The right one is switched off in the scene, so the box still
    // reaches 960.
    Ui::SetSafeMargins({40, 0, 40, 10});
    Frame();
    ExpectBox(The<Rect>("C/Safe"), {40, 10}, {960, 540});
}

TEST_F(RectTest, WhatStandsOnNoCanvasIsReported) {
    // Must exist before Build, because the reports are made while the scene is built; no frame
    // follows.
    log::Capture log;
    Build(R"([{"name": "Room", "children": [{"template": "ui/button", "name": "Off"}, {"name": "Sign", "active": false, "Text": {"text": "Hello"}}]},
              {"template": "ui/canvas", "children": [{"template": "ui/button", "name": "On"}]}])");
    EXPECT_TRUE(log.Has("Room/Off: stands on no canvas"));
    EXPECT_TRUE(log.Has("Room/Sign: stands on no canvas"));
    // An inactive object is reported too, a button under a canvas isn't, and the parts inside the
    // button template add no lines of their own.
    EXPECT_EQ(log.lines.size(), 2u);
}
