/*
 * Goes through the world's texts, keeps those that a screen canvas shows now, and gives a line for
 * each with the first fault found. FaultOf looks at the text in its own rectangle; the place on
 * the screen is asked last, and only for texts outside clip areas.
 */
#include "app/TextSurvey.h"

#include <regex>

#include "engine/World.h"
#include "engine/render/Display.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Rect.h"
#include "engine/ui/Text.h"

namespace engine::survey {

namespace {

/// Seen, and not scrolled: what a list hides for now can be brought into view.
bool IsShown(const Text& text, bool& scrolls) {
    float alpha = text.GetColor().a;
    Ref<Canvas> canvas;
    // Climbs to the nearest canvas, that one included, multiplying the alpha of the groups on the
    // way: 0.5 in a group of 0.15 gives 0.075, which counts as unseen. An object scaled to almost
    // nothing hides its texts too.
    for (const Object* object = text.object(); object && !canvas; object = object->Parent().Get()) {
        if (Ref<CanvasGroup> group = object->Get<CanvasGroup>()) alpha *= group->alpha;
        if (std::abs(object->LocalScale().x) < 0.01f) return false;
        scrolls |= bool(object->Get<ClipArea>());
        canvas = object->Get<Canvas>();
    }
    return canvas && canvas->kind == CanvasKind::Screen && alpha > 0.1f && text.visibleLetters != 0;
}

bool IsOnScreen(const Rect& rect) {
    const Display* display = Display::Current();
    // Without a display there are no edges to compare with, so nothing is reported as beside them.
    if (!display) return true;
    const Vec2 screen(display->Width(), display->Height());
    for (const Vec3& corner : rect.WorldCorners()) {
        if (corner.x < -1 || corner.y < -1 || corner.x > screen.x + 1 || corner.y > screen.y + 1)
            return false;
    }
    return true;
}

}  // namespace

bool Fits(const Text& text) {
    // Lines are higher than their letters.
    Vec2 room = text.Get<Rect>()->Size() + Vec2(1.5f, 0.3f * text.FittedSize());
    float shrunk = text.FittedSize() / text.size;
    // PreferredSize measures at the full size, so the width to wrap at is enlarged first and the
    // result shrunk after. A text of size 40 fitted to 20 in a width of 200 is wrapped at 400,
    // then halved.
    Vec2 needs = text.PreferredSize(text.wrap ? text.Get<Rect>()->Size().x / shrunk : 0) * shrunk;
    return needs.x <= room.x && needs.y <= room.y;
}

std::string FaultOf(const Text& text) {
    // Matches {0}, but not braces with a space between them, and %name%, but not a lone percent
    // sign.
    static const std::regex kUnfilled(R"(\{[^ ]*\}|%[a-z]+%|\[[A-Za-z0-9]+\]|KEY <.*NOT FOUND)");
    if (text.marks && std::regex_search(text.text, kUnfilled)) return "has a word left to fill in";
    if (!Fits(text)) return "is too large for its place";
    return text.FittedSize() < kSmallestLetters ? "is tiny" : "";
}

std::vector<std::string> UnreadableTexts() {
    std::vector<std::string> faults;
    for (const Ref<Text>& text : World::Current().FindAll<Text>()) {
        bool scrolls = false;
        // Fits uses the Rect unasked, so texts without one must be dropped here.
        if (text->text.empty() || !text->Get<Rect>() || !IsShown(*text, scrolls)) continue;
        std::string fault = FaultOf(*text);
        if (fault.empty() && !scrolls && !IsOnScreen(*text->Get<Rect>())) fault = "lies beside the screen";
        if (!fault.empty()) faults.push_back(text->object()->PathName() + " " + fault + ": " + text->text);
    }
    return faults;
}

}  // namespace engine::survey
