// What reaches the screen. Drawn into memory, in a small window's size.
#include "TestWorld.h"
#include "engine/render/Display.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

// Opens a display without a window at 480 by 270, so four canvas units fall on one pixel in both
// directions. The tests build a scene, draw it into memory and judge single pixels or the amount
// of bright ones.
class PaintingTest : public TestWorld {
  protected:
    PaintingTest() {
        Display::Options options;
        options.width = 480;  // a quarter of the reference size
        options.height = 270;
        options.window = false;
        display = Display::Open(options);
    }
    void SetUp() override { ASSERT_TRUE(display); }

    // Runs a frame before reading, so a field changed just before the call already shows in the
    // returned picture.
    Picture Draw() {
        display->Present();
        Frame();
        return display->Read();
    }
    /// Red, green and blue where the point of the canvas lies, counted from its lower left corner in units.
    static std::array<int, 3> At(const Picture& picture, float x, float y) {
        // Rows of the picture count from the top, canvas units from the bottom, hence the flip.
        // The point (600, 400) becomes column 150 and row 269 - 100 = 169. Points must stay below
        // 1920 by 1080, or the pixel lies outside the picture.
        const uint8_t* pixel = picture.At(int(x / 4), 269 - int(y / 4));
        return {pixel[0], pixel[1], pixel[2]};
    }
    static int Inked(const Picture& picture) {
        int count = 0;
        // Steps over four bytes a pixel and looks at the red one alone, which is enough for light
        // letters on black.
        for (size_t i = 0; i < picture.pixels.size(); i += 4) count += picture.pixels[i] > 128;
        return count;
    }

    std::unique_ptr<Display> display;
};

using Rgb = std::array<int, 3>;

TEST_F(PaintingTest, ShapesClipsAndGroups) {
    // Round is a circle about (800, 400) with radius 400, cut off by Window at x = 800. The point
    // (420, 20) lies 537 units from the centre, so it is outside; (900, 400) is inside the circle
    // but beyond the cut. Bar is 800 high and a quarter filled, so its colour ends at y = 200,
    // between the two points tested there.
    Build(R"([{"name": "C", "Canvas": {}, "children": [
      {"name": "Window", "Rect": {"anchor": "BottomLeft", "size": [800, 800]}, "ClipArea": {}, "children": [
        {"name": "Round", "Rect": {"anchor": "BottomLeft", "position": [400, 0], "size": [800, 800]}, "Image": {"color": "#ff0000", "radius": 400}}]},
      {"name": "Group", "Rect": {"anchor": "BottomLeft", "position": [1200, 0], "size": [400, 800]}, "CanvasGroup": {"alpha": 0.5}, "children": [
        {"name": "Bar", "Rect": {"anchor": "Stretch"}, "Image": {"color": "#ffffff", "fill": "FromBottom", "fillAmount": 0.25}}]}]}])");
    Frame();
    Picture picture = Draw();
    EXPECT_EQ(At(picture, 600, 400), (Rgb{255, 0, 0}));
    EXPECT_EQ(At(picture, 420, 20), (Rgb{0, 0, 0})) << "outside the round corner";
    EXPECT_EQ(At(picture, 900, 400), (Rgb{0, 0, 0})) << "outside the window";
    // White at half alpha over black gives 255 * 0.5 = 127.5; the tolerance covers rounding.
    EXPECT_NEAR(At(picture, 1400, 100)[1], 128, 2) << "half clear";
    EXPECT_EQ(At(picture, 1400, 300), (Rgb{0, 0, 0})) << "not filled";
    // A change of a field is all it takes.
    The<Image>("C/Group/Bar")->fillAmount = 1;
    EXPECT_NEAR(At(Draw(), 1400, 300)[1], 128, 2);
}

TEST_F(PaintingTest, LettersAppearOneByOne) {
    Build(R"([{"name": "C", "Canvas": {}, "children": [
      {"name": "T", "Rect": {"anchor": "Stretch"}, "Text": {"text": "<b>ЖЖ</b>W", "size": 400}}]}])");
    Frame();
    The<Text>("C/T")->visibleLetters = 0;
    int before = Inked(Draw());
    EXPECT_EQ(before, 0);
    // Three letters, though the text has marks and Cyrillic letters of two bytes: visibleLetters
    // counts what is seen, not bytes or marks. At 100 pixels high, one more letter must add over
    // 300 bright pixels.
    for (int letters = 1; letters <= 3; ++letters) {
        The<Text>("C/T")->visibleLetters = letters;
        int now = Inked(Draw());
        EXPECT_GT(now, before + 300) << letters;
        before = now;
    }
}
