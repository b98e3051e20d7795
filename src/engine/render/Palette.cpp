/*
 * Turns a text such as "brick dark 0.5" into a colour. The first word is a hex number or a name
 * from a table read out of two palette files, and each later word changes the result in turn. One
 * word that can't be understood gives no colour at all, which the constructor logs and the codec
 * reports to its reader.
 */
#include "engine/render/Palette.h"

#include <algorithm>
#include <charconv>

#include "engine/Asset.h"
#include "engine/Log.h"

namespace engine {

namespace {

// Read on first use, and again when the asset folder changes or while the table is still empty.
const std::map<std::string, Color>& Table() {
    static std::string folder;
    static std::map<std::string, Color> table;
    if (folder != Assets::Folder() || table.empty()) {
        folder = Assets::Folder();
        table.clear();
        // The town's own, and those of panels and buttons.
        for (const char* file : {"render/palette", "ui/palette"}) {
            std::map<std::string, Color> colors;
            FromText(colors, Assets::ReadFile(std::string(file) + ".json"), file);
            // merge keeps entries that are there already, so for a name in both files the first
            // file wins.
            table.merge(colors);
        }
    }
    return table;
}

// Alpha stays that of the first colour. A red of 1 mixed with 0.16 at a share of 0.22 becomes
// about 0.815.
Color Mixed(Color color, Color other, float share) {
    return {color.r + (other.r - color.r) * share, color.g + (other.g - color.g) * share,
            color.b + (other.b - color.b) * share, color.a};
}

/// One word after the colour's name.
bool Shade(Color& color, std::string_view word) {
    // Darker shades lean towards a warm violet and lighter ones towards cream: grey would look dirty.
    if (word == "deep") return color = Mixed(color, {0.16f, 0.08f, 0.16f}, 0.45f), true;
    if (word == "dark") return color = Mixed(color, {0.16f, 0.08f, 0.16f}, 0.22f), true;
    if (word == "light") return color = Mixed(color, {1, 0.98f, 0.92f}, 0.3f), true;
    if (word == "pale") return color = Mixed(color, {1, 0.98f, 0.92f}, 0.6f), true;
    float alpha = 0;
    auto [end, error] = std::from_chars(word.data(), word.data() + word.size(), alpha);
    // The whole word has to be a number, so "0.5x" is refused.
    if (error != std::errc() || end != word.data() + word.size() || alpha < 0 || alpha > 1) return false;
    color.a = alpha;
    return true;
}

std::optional<Color> Hex(std::string_view text) {
    uint32_t value = 0;
    auto [end, error] = std::from_chars(text.data() + 1, text.data() + text.size(), value, 16);
    if (error != std::errc() || end != text.data() + text.size()) return {};
    // Six digits get full alpha appended: "#ff8000" becomes ff8000ff, so the shifts below serve
    // both lengths.
    if (text.size() == 7) value = value << 8 | 0xff;
    else if (text.size() != 9) return {};
    auto part = [&](int shift) { return float(value >> shift & 0xff) / 255; };
    return Color{part(24), part(16), part(8), part(0)};
}

}  // namespace

std::optional<Color> Paint::Find(std::string_view name) {
    size_t space = std::min(name.find(' '), name.size());
    std::string_view first = name.substr(0, space);
    std::optional<Color> color;
    if (!first.empty() && first[0] == '#') {
        color = Hex(first);
    } else if (auto found = Table().find(std::string(first)); found != Table().end()) {
        color = found->second;
    }
    while (color && space < name.size()) {
        // In "brick dark 0.5" the spaces at 5 and 10 cut out "dark", then "0.5". A double or
        // trailing space yields an empty word, which Shade refuses.
        size_t next = std::min(name.find(' ', space + 1), name.size());
        if (!Shade(*color, name.substr(space + 1, next - space - 1))) return {};
        space = next;
    }
    return color;
}

Paint::Paint(std::string_view name) {
    if (auto color = Find(name)) {
        static_cast<Color&>(*this) = *color;
    } else {
        log::Error("no colour is named \"{}\"", name);
    }
}

bool Codec<Paint>::Read(Paint& v, const Reader& in) {
    if (!in.IsString()) return Codec<Color>::Read(v, in);
    std::string name;
    in.Read(name);
    auto color = Paint::Find(name);
    if (!color) return in.Complain("no colour is named \"" + name + "\"");
    v = Paint(*color);
    return true;
}

}  // namespace engine
