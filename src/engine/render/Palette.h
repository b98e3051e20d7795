// The colours of the town by name, from assets/render/palette.json. Whoever picks from it fits the rest.
#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/Value.h"

namespace engine {

/// A colour that files may write as "#rrggbb", or by its name in the palette: "brick". "brick dark",
/// "brick light" and "brick pale" are shades of it, "brick 0.5" is half transparent.
struct Paint : Color {
    Paint() = default;
    Paint(Color color) : Color(color) {}
    Paint(float r, float g, float b, float a = 1) : Color{r, g, b, a} {}
    /// White for a name that doesn't exist, after a complaint.
    explicit Paint(std::string_view name);
    static std::optional<Color> Find(std::string_view name);
};

template <>
struct Codec<Paint> {
    static bool Read(Paint& v, const Reader& in);
    static void Write(const Paint& v, Writer& out) { Codec<Color>::Write(v, out); }
};

}  // namespace engine
