/*
 * Checks which objects hear of a drag, a drop and a click, and in what order. The slots write what
 * they hear into one shared list, which the fixture empties before it builds two of them side by
 * side. The tests then compare that list with the expected order.
 */
#include "TestWorld.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/Ui.h"

namespace {

std::vector<std::string> heard;

// Takes part as source, target and click receiver at once, so a single list shows how their calls
// interleave.
class TestSlot : public Component, public PointerDrag, public PointerDrop, public PointerClick {
    COMPONENT(TestSlot, Component);

  public:
    void OnBeginDrag(const PointerEvent&) override { Say("begin"); }
    void OnEndDrag(const PointerEvent&) override { Say("end"); }
    void OnDrop(const PointerEvent& event) override { Say("drop of " + event.dragged->name); }
    void OnPointerClick(const PointerEvent&) override { Say("click"); }

  private:
    void Say(const std::string& what) { heard.push_back(object()->name + ": " + what); }
};
DESCRIBE(TestSlot) {}

}  // namespace

class DragTest : public TestWorld {
  protected:
    DragTest() {
        // The list outlives each test, so lines from an earlier one would otherwise be counted
        // here.
        heard.clear();
        Build(R"([{"name": "C", "Canvas": {}, "Row": {"spacing": 50}, "children": [
            {"name": "A", "Image": {}, "TestSlot": {}}, {"name": "B", "Image": {}, "TestSlot": {}, "children": [{"name": "Icon", "Image": {}}]}]}])");
        Frame();
    }
};

// The drop comes before the end, so the target can still use what is dragged before the source
// tidies up. Icon has no slot of its own, and a tap on it goes to its parent B.
TEST_F(DragTest, TheTargetHearsBeforeTheSource) {
    EXPECT_TRUE(Ui::Drag(Find("C/A"), Find("C/B")));
    EXPECT_EQ(heard, (std::vector<std::string>{"A: begin", "B: drop of A", "A: end"}));
    heard.clear();
    EXPECT_TRUE(Ui::Tap(Find("C/B/Icon")));
    EXPECT_EQ(heard, (std::vector<std::string>{"B: click"}));
}

TEST_F(DragTest, ASourceThatGoesAwayEndsTheDrag) {
    Vec2 from(Find("C/A")->Get<Rect>()->WorldCenter());
    Ui::PointerDown(0, from);
    // This move is far enough to begin the drag, so A is destroyed in the middle of it.
    Ui::PointerMove(0, from + Vec2(60, 0));
    Find("C/A")->Destroy();
    // The pointer goes on and lifts after A is gone, and A must not be told of the end.
    Ui::PointerMove(0, from + Vec2(160, 0));
    Frame();
    Ui::PointerUp(0, from + Vec2(160, 0));
    EXPECT_EQ(heard.front(), "A: begin");
    EXPECT_EQ(std::count(heard.begin(), heard.end(), "A: end"), 0);
}
