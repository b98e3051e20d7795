/*
 * Turns a text with marks into letters and sets those letters in lines. ReadMarks goes through the
 * UTF-8 from front to back and gives each letter the style that is open at that point, kept in
 * stacks for colour and size and in counts for bold and italic. Break then works out advances and
 * lines at a given scale. It leaves codes, sizes and styles alone, so it can run again on the same
 * letters, as the search for a fitting scale does.
 */
#include "engine/ui/TextLayout.h"

#include <algorithm>
#include <charconv>
#include <optional>

#include "engine/Asset.h"
#include "engine/render/Palette.h"
#include "engine/ui/Utf8.h"

namespace engine {

namespace {

/// The value of a mark without quotes: color="#fff" and color=#fff are the same.
std::string_view Unquoted(std::string_view text) {
    if (text.size() >= 2 && (text.front() == '"' || text.front() == '\'') && text.back() == text.front()) {
        return text.substr(1, text.size() - 2);
    }
    return text;
}

std::optional<float> SizeFrom(std::string_view text, float usual) {
    bool isShare = text.ends_with('%');
    if (isShare) text.remove_suffix(1);
    float value = 0;
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    // The number must fill the whole value, so "40px" is refused. "150%" with a usual size of 40
    // gives 60.
    if (error != std::errc() || end != text.data() + text.size() || value <= 0) return {};
    return isShare ? usual * value / 100 : value;
}

template <class T>
void Pop(std::vector<T>& stack) {
    // The lowest entry is the text's own and stays, so back() is valid even after a closing mark
    // too many.
    if (stack.size() > 1) stack.pop_back();
}

}  // namespace

std::vector<TextLetter> ReadMarks(const std::string& text, bool marks, bool bold, bool italic, float size) {
    std::vector<TextLetter> letters;
    std::vector<std::optional<Color>> colors{{}};
    std::vector<float> sizes{size};
    // Counts and not flags: after two opening marks and one closing one the letters are still
    // bold.
    int bolds = bold, italics = italic;

    auto put = [&](char32_t code, std::shared_ptr<Sprite> sprite = nullptr) {
        TextLetter& letter = letters.emplace_back();
        letter.code = code;
        letter.bold = bolds > 0;
        letter.italic = italics > 0;
        letter.size = sizes.back();
        if (colors.back()) {
            letter.hasColor = true;
            letter.color = *colors.back();
        }
        letter.sprite = std::move(sprite);
    };
    // True when it was a mark; then nothing of it is shown.
    auto take = [&](std::string_view mark) {
        size_t equals = mark.find('=');
        std::string_view name = mark.substr(0, equals);
        std::string_view value = equals == mark.npos ? std::string_view() : Unquoted(mark.substr(equals + 1));
        if (mark == "b") return ++bolds, true;
        if (mark == "/b") return bolds -= bolds > 0, true;
        if (mark == "i") return ++italics, true;
        if (mark == "/i") return italics -= italics > 0, true;
        if (mark == "br") return put('\n'), true;
        if (mark == "/color") return Pop(colors), true;
        if (mark == "/size") return Pop(sizes), true;
        if (mark.starts_with('#')) value = mark;
        if (name == "color" || mark.starts_with('#')) {
            auto color = Paint::Find(value);
            return color ? (colors.push_back(color), true) : false;
        }
        if (name == "size") {
            auto newSize = SizeFrom(value, size);
            return newSize ? (sizes.push_back(*newSize), true) : false;
        }
        if (name == "sprite" || name == "sprite name") {
            std::string path(value);
            if (!Sprite::AssetExists(path)) return false;
            put(0xfffc, Assets::Load<Sprite>(path));
            letters.back().tintsSprite = path.starts_with("ui-");
            return true;
        }
        return false;
    };

    for (size_t i = 0; i < text.size();) {
        if (marks && text[i] == '<') {
            size_t end = text.find('>', i);
            if (end != text.npos && take(std::string_view(text).substr(i + 1, end - i - 1))) {
                i = end + 1;
                continue;
            }
            // Just this one sign is shown and reading goes on behind it, so a true mark further on
            // is still found.
            put('<');
            ++i;
            continue;
        }
        size_t next = marks ? std::min(text.find('<', i), text.size()) : text.size();
        for (char32_t code : FromUtf8(std::string_view(text).substr(i, next - i))) {
            if (code != '\r') put(code);
        }
        i = next;
    }
    return letters;
}

void TextLayout::Break(const Font& font, float width, float lineSpacing, float newScale) {
    scale = newScale;
    lines.clear();
    size = Vec2(0);
    brokeWord = false;
    for (TextLetter& letter : letters) {
        letter.isShown = true;
        float share = font.Advance(letter.code, letter.bold);
        if (letter.sprite) {
            Vec2 own = letter.sprite->Size();
            share = 1.15f * (own.y > 0 ? own.x / own.y : 1);
        } else if (letter.code == '\n') {
            share = 0;
        } else if (letter.code == '\t') {
            share = 4 * font.Advance(' ', false);
        }
        letter.advance = share * letter.size * scale;
    }

    auto isSpace = [&](size_t i) { return letters[i].code == ' ' || letters[i].code == '\t'; };
    auto finish = [&](size_t first, size_t end) {
        Line line{first, end};
        float letterSize = 0;
        // Blanks at the end stay in the line but not in its width, where they would push centred
        // text off its place.
        size_t visible = end;
        while (visible > first && (isSpace(visible - 1) || letters[visible - 1].code == '\n')) --visible;
        for (size_t i = first; i < end; ++i) {
            if (i < visible) line.width += letters[i].advance;
            letterSize = std::max(letterSize, letters[i].size * scale);
        }
        // An empty line, as after a line break at the very end, takes its height from the last
        // letter.
        if (first == end)
            letterSize = letters.empty() ? 0 : letters[std::min(first, letters.size() - 1)].size * scale;
        line.height = letterSize * font.LineHeight();
        // Spacing lies between lines, not around them.
        line.top = lines.empty() ? 0 : lines.back().top + lines.back().height * lineSpacing;
        line.baseline = line.top + letterSize * font.Ascent();
        size.x = std::max(size.x, line.width);
        size.y = line.top + line.height;
        lines.push_back(line);
    };

    size_t first = 0, wordStart = 0;
    float used = 0;
    for (size_t i = 0; i < letters.size(); ++i) {
        if (letters[i].code == '\n') {
            finish(first, i + 1);
            first = wordStart = i + 1;
            used = 0;
            continue;
        }
        // Blanks may stick out over the edge. `i > first` leaves at least one letter in a line; a
        // letter wider than the room would otherwise get an empty line before it.
        if (width > 0 && used + letters[i].advance > width + 0.01f && !isSpace(i) && i > first) {
            // Letters of 10 in a width of 50: in "abc def" the e would reach 60, so the cut is at
            // wordStart 4, before the d, and `used` starts again at 10.
            size_t cut = wordStart > first ? wordStart : i;
            // Text::Layout takes a text with brokeWord set as not fitting, and may then try
            // smaller scales.
            brokeWord |= cut == i && !isSpace(i - 1);
            finish(first, cut);
            first = wordStart = cut;
            used = 0;
            for (size_t k = first; k < i; ++k) used += letters[k].advance;
        }
        used += letters[i].advance;
        if (isSpace(i) || letters[i].code == '-') wordStart = i + 1;
    }
    // An empty text, or one that ends in a line break, still gets a last line, so `lines` is not
    // left empty.
    if (first < letters.size() || letters.empty() || letters.back().code == '\n')
        finish(first, letters.size());
}

}  // namespace engine
