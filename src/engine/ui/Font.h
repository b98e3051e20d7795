// The letters that texts are written with. Each is drawn once for every size in use and kept in a shared
// texture, so that text is as sharp as the screen allows.
#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "engine/Math.h"

namespace engine {

class Texture;

class Font {
  public:
    /// assets/ui/engine/fonts/<name>-regular.ttf and <name>-bold.ttf
    static std::shared_ptr<Font> LoadAsset(const std::string& name);
    static bool AssetExists(const std::string& name);

    // All lengths are shares of the font size.
    float Advance(char32_t letter, bool bold) const;
    float Ascent() const { return ascent_; }
    float LineHeight() const { return lineHeight_; }

    /// A letter drawn for one size, with its place in the shared atlas.
    struct Glyph {
        Vec2 min{0}, max{0};      ///< the quad around it in pixels, from the pen on the base line, up positive
        Vec2 uvMin{0}, uvMax{0};  ///< upper left and lower right
        std::shared_ptr<Texture> texture;  ///< null for a blank
    };
    /// `grown` by so many pixels all around, for outlines; `blurred` over so many, for shadows.
    const Glyph& Draw(char32_t letter, bool bold, int pixels, int grown = 0, int blurred = 0) const;

    Font();
    ~Font();

  private:
    struct Faces;
    std::unique_ptr<Faces> faces_;
    float ascent_ = 0, lineHeight_ = 0;
};

}  // namespace engine
