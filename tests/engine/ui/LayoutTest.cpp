/*
 * Checks where rows, columns and grids put their children, to the exact unit. Each test builds a
 * small scene, lets the layout run and compares places measured from the parent's top left corner,
 * then changes something and looks again. Unless a rebuild is asked for, a change shows after the
 * next frame.
 */
#include "engine/ui/Layouts.h"

#include "TestWorld.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Text.h"
#include "engine/ui/Ui.h"

using LayoutTest = TestWorld;

namespace {

/// Left, top, width and height within the parent.
Vec4 Placed(const Ref<Rect>& rect) {
    // Local y grows upward, so the top is measured down from the parent's upper edge. With a
    // parent from -50 to 50 and a child at 0 from -20 to 20, the top is 50 - 0 - 20 = 30. The rect
    // must have a parent rect.
    Ref<Rect> parent = rect->ParentRect();
    Vec2 corner(rect->object()->LocalPosition());
    return {corner.x + rect->LocalMin().x - parent->LocalMin().x, parent->LocalMax().y - corner.y - rect->LocalMax().y,
            rect->Width(), rect->Height()};
}

}  // namespace

TEST_F(LayoutTest, RowSharesItsRoom) {
    Build(R"([{"name": "C", "Canvas": {}, "children": [
      {"name": "R", "Rect": {"size": [500, 100]}, "Row": {"padding": [10, 5], "spacing": 20, "align": "Center"}, "children": [
        {"name": "A", "Rect": {"size": [100, 40]}},
        {"name": "Off", "active": false, "Rect": {"size": [100, 40]}},
        {"name": "Badge", "Rect": {"size": [9, 9]}, "LayoutItem": {"ignored": true}},
        {"name": "B", "Rect": {"size": [60, 60]}}]}]}])");
    Frame();
    // Padding leaves 480 of 500, and A, B and the spacing need 100 + 60 + 20 = 180. Half of the
    // remaining 300 plus the padding of 10 gives 160. The inactive child and the ignored one take
    // no room.
    EXPECT_EQ(Placed(The<Rect>("C/R/A")), Vec4(160, 30, 100, 40));
    EXPECT_EQ(Placed(The<Rect>("C/R/B")), Vec4(280, 20, 60, 60));
    // One that grows takes what is left.
    Find("C/R/B")->Add<LayoutItem>()->grow = 1;
    Frame();
    EXPECT_EQ(Placed(The<Rect>("C/R/A")), Vec4(10, 30, 100, 40));
    // B gets 480 - 100 - 20 = 360 and keeps its height.
    EXPECT_EQ(Placed(The<Rect>("C/R/B")), Vec4(130, 20, 360, 60));
    // So it does when the order changes.
    Find("C/R/B")->SetAsFirstSibling();
    Frame();
    EXPECT_EQ(Placed(The<Rect>("C/R/B")), Vec4(10, 20, 360, 60));
    EXPECT_EQ(Placed(The<Rect>("C/R/A")), Vec4(390, 30, 100, 40));
}

TEST_F(LayoutTest, ColumnGrowsWithItsTexts) {
    Build(R"([{"name": "C", "Canvas": {}, "children": [
      {"name": "L", "Rect": {"anchor": "TopLeft", "size": [300, 10]}, "Column": {"padding": 10, "spacing": 5, "fillAcross": true},
       "FitToContent": {}, "children": [
        {"name": "A", "Text": {"text": "one", "size": 30}, "FitToContent": {}},
        {"name": "B", "Rect": {"size": [10, 70]}}]}]}])");
    Frame();
    float line = The<Text>("C/L/A")->PreferredSize().y;
    EXPECT_GT(line, 30);
    // B starts below the padding, the line of text and the spacing: 10 + line + 5. Its width is
    // 300 less the padding on both sides. Its 70 and the lower padding bring the column to 95 +
    // line.
    EXPECT_EQ(Placed(The<Rect>("C/L/B")), Vec4(10, 15 + line, 280, 70));
    EXPECT_EQ(The<Rect>("C/L")->Height(), 95 + line);
    // A longer text takes more lines and moves the rest down, at once when asked to.
    The<Text>("C/L/A")->text = "a text that is much too long for a single line of this column";
    // No frame runs here, so the new height has to come from this call.
    Ui::RebuildLayout(Find("C/L"));
    EXPECT_GT(The<Rect>("C/L/A")->Height(), 2 * line);
    EXPECT_EQ(Placed(The<Rect>("C/L/B")).y, 15 + The<Rect>("C/L/A")->Height());
}

TEST_F(LayoutTest, GridFillsLineByLine) {
    Build(R"([{"name": "C", "Canvas": {}, "children": [
      {"name": "G", "Rect": {"size": [340, 10]}, "Grid": {"cell": [100, 50], "spacing": [20, 10]}, "FitToContent": {}}]}])");
    Ref<Object> grid = Find("C/G");
    for (int i = 0; i < 5; ++i) Make(std::to_string(i), grid)->Add<Rect>();
    Frame();
    // Three cells and two gaps fill 3 * 100 + 2 * 20 = 340 exactly, so the fourth child begins the
    // second line, at 50 + 10 = 60.
    EXPECT_EQ(Placed(The<Rect>("C/G/2")), Vec4(240, 0, 100, 50));
    EXPECT_EQ(Placed(The<Rect>("C/G/3")), Vec4(0, 60, 100, 50));
    EXPECT_EQ(grid->Get<Rect>()->Height(), 110);
    grid->Get<Grid>()->columns = 2;
    grid->Get<Grid>()->stretchCells = true;
    Frame();
    // Two stretched columns share 340 - 20 = 320, so each is 160 wide and the second begins at
    // 180.
    EXPECT_EQ(Placed(The<Rect>("C/G/3")), Vec4(180, 60, 160, 50));
}
