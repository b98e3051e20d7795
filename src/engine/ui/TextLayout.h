// Where each letter of a text stands.
#pragma once

#include <array>
#include <memory>
#include <string>
#include <vector>

#include "engine/ui/Font.h"
#include "engine/ui/Sprite.h"

namespace engine {

/// A letter, or a picture among letters, with what marks say about it.
struct TextLetter {
    char32_t code = 0;
    bool bold = false, italic = false;
    bool hasColor = false;
    Color color;
    float size = 0;                  ///< in units
    std::shared_ptr<Sprite> sprite;  ///< shown in place of a letter
    bool tintsSprite = false;        ///< white icons take the colour of the text
    // set by the layout
    Vec2 pen{0};                     ///< from the rectangle's upper left corner; up is positive
    float advance = 0;
    bool isShown = true;
};

/// Takes the marks out of a text.
std::vector<TextLetter> ReadMarks(const std::string& text, bool marks, bool bold, bool italic, float size);

struct TextLayout {
    struct Line {
        size_t first = 0, end = 0;
        float width = 0, baseline = 0, top = 0, height = 0;
    };
    std::vector<TextLetter> letters;
    std::vector<Line> lines;
    Vec2 size{0};       ///< of the lines together
    float scale = 1;    ///< of all letters, to make them fit
    bool brokeWord = false;

    /// Lines no wider than `width`, unless it is 0.
    void Break(const Font& font, float width, float lineSpacing, float newScale);

    // What it was made for, and sizes asked for lately.
    uint64_t madeFor = 0;
    std::array<std::pair<uint64_t, Vec2>, 2> asked{};
};

}  // namespace engine
