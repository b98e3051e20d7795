/*
 * Lays a text with marks out in the room of its object's Rect and hands shadow, outline and
 * letters to a Sheet. Drawing, caret places and letter counts go through Layout(), which keeps its
 * result in layout_ and makes it anew when a stamp of its inputs has changed. The order there is
 * fixed: read the marks, break lines, shrink to fit, cut what is too much, set the pens.
 * PreferredSize measures in a layout of its own, so the shared one is not disturbed.
 */
#include "engine/ui/Text.h"

#include <algorithm>
#include <cmath>
#include <glm/geometric.hpp>

#include "engine/ui/Rect.h"
#include "engine/ui/Sheet.h"
#include "engine/ui/Stamp.h"
#include "engine/ui/TextLayout.h"
#include "engine/ui/Utf8.h"

namespace engine {

DESCRIBE(Text) {
    FIELDS(text, size, smallestSize, align, bold, italic, wrap, overflow, lineSpacing, marks, visibleLetters,
           outline, outlineColor, shadow, shadowColor, shadowOffset, font);
    OPERATIONS(SetText, SetSize);
}

Text::Text() : layout_(std::make_unique<TextLayout>()) {
    blocksPointer = false;
}
Text::~Text() = default;

namespace {

/// All that the places of letters depend on but for the room.
Stamp LettersStamp(const Text& text) {
    Stamp stamp;
    stamp.Add(std::string_view(text.text)).Add(text.size).Add(text.bold).Add(text.italic).Add(text.marks);
    stamp.Add(text.lineSpacing).Add(text.font.Get());
    return stamp;
}

}  // namespace

// Outline and shadow are stamped here but not in Layout(): a change of theirs calls for new
// drawing, while the places of the letters stay.
void Text::AddTo(Stamp& stamp) const {
    Graphic::AddTo(stamp);
    stamp.Add(LettersStamp(*this).Value())
        .Add(smallestSize)
        .Add(align)
        .Add(wrap)
        .Add(overflow)
        .Add(visibleLetters);
    stamp.Add(outline).Add<Color>(outlineColor).Add(shadow).Add<Color>(shadowColor).Add(shadowOffset);
}

Vec2 Text::PreferredSize(float width) const {
    if (!font.Get()) return Vec2(0);
    Stamp stamp = LettersStamp(*this);
    uint64_t key = stamp.Add(wrap ? width : 0).Value();
    auto& asked = layout_->asked;
    for (auto& [known, answer] : asked) {
        if (known == key) return answer;
    }
    TextLayout layout;
    layout.letters = ReadMarks(text, marks, bold, italic, size);
    layout.Break(*font, wrap ? width : 0, lineSpacing, 1);
    // The newer answer moves back and the older one is dropped, so asking in turn for two widths
    // does not measure again.
    asked[1] = asked[0];
    // Rounded up: the same text must still fit when the width comes back a hair smaller.
    asked[0] = {key, text.empty() ? Vec2(0, layout.size.y)
                                  : Vec2(std::ceil(layout.size.x), std::ceil(layout.size.y))};
    return asked[0].second;
}

const TextLayout& Text::Layout() const {
    TextLayout& layout = *layout_;
    const Vec2 room = object()->Get<Rect>() ? object()->Get<Rect>()->Size() : Vec2(0);
    Stamp stamp = LettersStamp(*this);
    uint64_t key = stamp.Add(smallestSize).Add(align).Add(wrap).Add(overflow).Add(room).Value();
    // Without a font madeFor stays as it was, so the first call after the font is there does the
    // work.
    if (layout.madeFor == key || !font.Get()) return layout;
    layout.madeFor = key;
    layout.letters = ReadMarks(text, marks, bold, italic, size);

    // Break takes 0 as unbroken, so a rectangle without width must still ask for at least 1.
    const float width = wrap ? std::max(room.x, 1.f) : 0;
    auto fits = [&] {
        return layout.size.y <= room.y + 0.5f && layout.size.x <= room.x + 0.5f && !layout.brokeWord;
    };
    layout.Break(*font, width, lineSpacing, 1);
    if (smallestSize > 0 && smallestSize < size && !fits()) {
        // Halves the range seven times: `small` is the largest share known to fit, or the least
        // allowed, and `large` one that did not fit. With size 36 and smallestSize 18 it starts at
        // 0.5 to 1, tries 0.75, and ends within 0.004, about 0.14 units.
        float small = smallestSize / size, large = 1;
        for (int i = 0; i < 7; ++i) {
            float middle = (small + large) / 2;
            layout.Break(*font, width, lineSpacing, middle);
            (fits() ? small : large) = middle;
        }
        // The last try may have been one that did not fit, so the lines are broken once more at
        // the share that won.
        layout.Break(*font, width, lineSpacing, small);
    }

    if (overflow != Overflow::Show) {
        float dots = overflow == Overflow::Ellipsis ? font->Advance(U'…', bold) * size * layout.scale : 0;
        // The first line stays even when it is too high, and Break makes at least one, so
        // lines[kept - 1] exists.
        size_t kept = 1;
        while (kept < layout.lines.size() &&
               layout.lines[kept].top + layout.lines[kept].height <= room.y + 0.5f)
            ++kept;
        bool cut = kept < layout.lines.size();
        for (size_t i = 0; i < layout.letters.size(); ++i) {
            if (cut && i >= layout.lines[kept - 1].end) layout.letters[i].isShown = false;
        }
        layout.lines.resize(std::min(kept, layout.lines.size()));
        for (size_t i = 0; i < layout.lines.size(); ++i) {
            TextLayout::Line& line = layout.lines[i];
            bool needsDots = cut && i + 1 == layout.lines.size();
            if (line.width <= room.x + 0.5f && !needsDots) continue;
            float used = 0;
            size_t end = line.first;
            // With room for 100, dots of 12 and letters of 20 each, four letters stay: 80 + 12
            // fits, 100 + 12 does not. The line is then 92 wide.
            while (end < line.end && used + layout.letters[end].advance + dots <= room.x)
                used += layout.letters[end++].advance;
            while (needsDots && end > line.first &&
                   (layout.letters[end - 1].code == ' ' || layout.letters[end - 1].code == '\n')) {
                used -= layout.letters[--end].advance;
            }
            for (size_t k = end; k < line.end; ++k) layout.letters[k].isShown = false;
            if (dots > 0 && end < layout.letters.size()) {
                // The letter is overwritten and nothing is inserted, so the indices that
                // visibleLetters and the caret use stay as they are.
                TextLetter& last = layout.letters[end];
                last.code = U'…';
                last.sprite = nullptr;
                last.isShown = true;
                last.advance = dots;
                used += dots;
            }
            line.width = used;
        }
        if (!layout.lines.empty()) layout.size.y = layout.lines.back().top + layout.lines.back().height;
    }

    const Vec2 share = AlignShare(align);
    // In a room 100 high, 40 of text and a share of 0.5 leave 30 above. Text higher than its room
    // can give a negative top and then sticks out.
    const float top = (room.y - layout.size.y) * (1 - share.y);
    for (const TextLayout::Line& line : layout.lines) {
        float x = (room.x - line.width) * share.x;
        for (size_t i = line.first; i < line.end; ++i) {
            layout.letters[i].pen = {x, -(top + line.baseline)};
            if (layout.letters[i].isShown) x += layout.letters[i].advance;
        }
    }
    return layout;
}

void Text::Draw(Sheet& sheet) const {
    const TextLayout& layout = Layout();
    const Vec2 corner(sheet.area.min.x, sheet.area.max.y);
    const size_t count =
        visibleLetters < 0 ? layout.letters.size() : std::min(size_t(visibleLetters), layout.letters.size());
    const float pixels = sheet.DrawnPixels();
    auto draw = [&](int grown, int blurred, Vec2 offset, const Color* flat) {
        for (size_t i = 0; i < count; ++i) {
            const TextLetter& letter = layout.letters[i];
            if (!letter.isShown || letter.code <= ' ') continue;
            const float letterSize = letter.size * layout.scale;
            Color ink = flat ? *flat : letter.hasColor ? letter.color : Color(color);
            if (!flat && letter.hasColor) ink.a *= color.a;
            if (letter.sprite) {
                if (flat) continue;
                Vec2 size(letter.advance * 0.96f, letterSize * 1.1f);
                Vec2 from = corner + letter.pen + Vec2(letter.advance * 0.02f, -letterSize * 0.2f);
                Sprite::Place place = letter.sprite->PlaceFor(size * pixels);
                if (!letter.tintsSprite) ink = {1, 1, 1, color.a};
                sheet.Picture(place.texture, {from, from + size}, place.min, place.max, ink);
                continue;
            }
            // Very large letters are drawn at a fixed size and stretched.
            int drawnFor = std::clamp(int(std::lround(letterSize * pixels)), 6, 160);
            // Steps of 8 keep the number of glyph sizes low: 65 to 72 are all drawn for 72.
            if (drawnFor > 64) drawnFor = (drawnFor + 7) / 8 * 8;
            const Font::Glyph& glyph = font->Draw(letter.code, letter.bold, drawnFor, grown, blurred);
            sheet.Letter(glyph, drawnFor, corner + letter.pen + offset, letterSize, ink, letter.italic);
        }
    };
    if (shadowOffset != Vec2(0) || shadow > 0) {
        Color faded = shadowColor;
        faded.a *= color.a;
        draw(int(std::lround(outline * pixels)), int(std::lround(shadow * pixels / 2)), shadowOffset, &faded);
    }
    if (outline > 0) {
        Color around = outlineColor;
        around.a *= color.a;
        // At least one pixel: an outline of 0.3 units at one pixel per unit would round to 0 and
        // vanish.
        draw(std::max(int(std::lround(outline * pixels)), 1), 0, Vec2(0), &around);
    }
    draw(0, 0, Vec2(0), nullptr);
}

int Text::LetterCount() const {
    return int(Layout().letters.size());
}

std::string Text::PlainText() const {
    std::u32string plain;
    for (const TextLetter& letter : ReadMarks(text, marks, false, false, size)) plain += letter.code;
    return ToUtf8(plain);
}

float Text::FittedSize() const {
    // The comma brings the layout up to date before its scale is read.
    return size * (Layout(), layout_->scale);
}

Vec2 Text::CaretPosition(int letter) const {
    const TextLayout& layout = Layout();
    Ref<Rect> rect = object()->Get<Rect>();
    Vec2 corner(rect->LocalMin().x, rect->LocalMax().y);
    // With no letters there is no pen to go by, so the place is worked out from the alignment, as
    // for one line of height `size`.
    if (layout.letters.empty()) {
        Vec2 share = AlignShare(align);
        return corner + Vec2(rect->Width() * share.x,
                             -(rect->Height() - size) * (1 - share.y) - size * font->Ascent());
    }
    size_t at = size_t(std::clamp(letter, 0, int(layout.letters.size())));
    if (at < layout.letters.size()) return corner + layout.letters[at].pen;
    return corner + layout.letters.back().pen + Vec2(layout.letters.back().advance, 0);
}

int Text::LetterAt(Vec2 localPoint) const {
    const TextLayout& layout = Layout();
    int nearest = 0;
    float least = 1e30f;
    for (int i = 0; i <= int(layout.letters.size()); ++i) {
        // Raised from the baseline to about the middle of the letters, where a tap on them lands.
        Vec2 away = CaretPosition(i) + Vec2(0, size * 0.3f) - localPoint;
        float distance = std::abs(away.x) + std::abs(away.y) * 20;  // the line counts first
        if (distance < least) {
            least = distance;
            nearest = i;
        }
    }
    return nearest;
}

}  // namespace engine
