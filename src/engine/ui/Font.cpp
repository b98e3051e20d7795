/*
 * Loads a regular and a bold face through FreeType, measures letters and draws them into the
 * shared atlas. LoadAsset must have filled both faces before Advance or Draw is called. Both of
 * these look into a cache first and fill it on a miss, although they are const; results are kept
 * as long as the font lives, including those of letters that failed.
 */
#include "engine/ui/Font.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_GLYPH_H
#include FT_OUTLINE_H
#include FT_STROKER_H

#include <algorithm>
#include <map>
#include <tuple>
#include <unordered_map>

#include "engine/Asset.h"
#include "engine/Log.h"
#include "engine/render/Picture.h"
#include "engine/ui/Atlas.h"

namespace engine {

namespace {

std::string FileOf(const std::string& name, bool bold) {
    return "ui/engine/fonts/" + name + (bold ? "-bold.ttf" : "-regular.ttf");
}

/// Never closed: fonts may outlive everything else.
FT_Library Library() {
    static const FT_Library library = [] {
        FT_Library made = nullptr;
        FT_Init_FreeType(&made);
        return made;
    }();
    return library;
}

/// Evens out over so many pixels, once in each direction.
void Blur(std::vector<uint8_t>& pixels, int width, int height, int radius) {
    std::vector<uint8_t> line;
    auto pass = [&](int count, int length, int step, int next) {
        line.resize(size_t(length));
        for (int i = 0; i < count; ++i) {
            uint8_t* at = pixels.data() + i * next;
            int sum = 0;
            // A sliding sum: each step takes in one pixel ahead and drops one behind, so the cost
            // doesn't grow with the radius. It starts at -radius to fill the window first. Pixels
            // beyond the ends count as 0.
            for (int k = -radius; k < length; ++k) {
                if (k + radius < length) sum += at[(k + radius) * step];
                if (k - radius - 1 >= 0) sum -= at[(k - radius - 1) * step];
                // Written to a separate line, since the sum must later subtract the old values.
                if (k >= 0) line[size_t(k)] = uint8_t(sum / (2 * radius + 1));
            }
            for (int k = 0; k < length; ++k) at[k * step] = line[size_t(k)];
        }
    };
    // Two turns make the slope softer: with radius 1, a row 0 0 90 0 0 becomes 0 30 30 30 0, then
    // 10 20 30 20 10. The blur thus reaches twice the radius, which is why Draw leaves a rim of
    // that width.
    for (int turn = 0; turn < 2; ++turn) {
        pass(height, width, 1, width);
        pass(width, height, width, 1);
    }
}

}  // namespace

struct Font::Faces {
    std::string files[2];  ///< the letters are read from here as long as the face lives
    FT_Face faces[2] = {};
    std::unordered_map<char32_t, float> advances[2];
    // Keyed by letter, bold, pixels, grown and blurred. Draw hands out references into it, and a
    // std::map keeps these valid when more letters come in.
    std::map<std::tuple<char32_t, bool, int, int, int>, Glyph> glyphs;
    ~Faces() {
        for (FT_Face face : faces) {
            if (face) FT_Done_Face(face);
        }
    }
};

Font::Font() : faces_(std::make_unique<Faces>()) {
    Library();
}
Font::~Font() = default;

bool Font::AssetExists(const std::string& name) {
    return Assets::FileExists(FileOf(name, false));
}

std::shared_ptr<Font> Font::LoadAsset(const std::string& name) {
    auto font = std::make_shared<Font>();
    for (int bold = 0; bold < 2; ++bold) {
        std::string& file = font->faces_->files[bold];
        file = Assets::ReadFile(FileOf(name, bold));
        auto* bytes = reinterpret_cast<const FT_Byte*>(file.data());
        // FreeType doesn't copy the bytes, so they are read into the string of Faces first, which
        // must not change from here on. A result other than 0 is an error.
        if (FT_New_Memory_Face(Library(), bytes, FT_Long(file.size()), 0, &font->faces_->faces[bold])) {
            log::Error("{} is no font", FileOf(name, bold));
            return nullptr;
        }
    }
    // The regular face gives the line metrics for bold text too, so both share one base line.
    FT_Face face = font->faces_->faces[0];
    float unit = 1.f / float(face->units_per_EM);
    font->ascent_ = float(face->ascender) * unit;
    font->lineHeight_ = float(face->height) * unit;
    return font;
}

float Font::Advance(char32_t letter, bool bold) const {
    auto [found, isNew] = faces_->advances[bold].try_emplace(letter, 0.f);
    if (isNew) {
        FT_Face face = faces_->faces[bold];
        // Unscaled, the advance comes in font units: 1024 of 2048 per em gives 0.5. A letter that
        // can't be loaded keeps 0.
        if (FT_Load_Char(face, letter, FT_LOAD_NO_SCALE) == 0) {
            found->second = float(face->glyph->metrics.horiAdvance) / float(face->units_per_EM);
        }
    }
    return found->second;
}

const Font::Glyph& Font::Draw(char32_t letter, bool bold, int pixels, int grown, int blurred) const {
    // The entry exists before anything is drawn, so each early return below leaves a blank with no
    // texture that isn't tried again.
    auto [found, isNew] = faces_->glyphs.try_emplace({letter, bold, pixels, grown, blurred});
    Glyph& glyph = found->second;
    if (!isNew) return glyph;

    FT_Face face = faces_->faces[bold];
    FT_Set_Pixel_Sizes(face, 0, FT_UInt(pixels));
    if (FT_Load_Char(face, letter, FT_LOAD_TARGET_LIGHT | FT_LOAD_NO_BITMAP)) return glyph;
    FT_Glyph shape = nullptr;
    if (FT_Get_Glyph(face->glyph, &shape)) return glyph;
    if (grown > 0) {
        FT_Stroker stroker = nullptr;
        FT_Stroker_New(Library(), &stroker);
        // FreeType counts in 64ths of a pixel here: growing by 2 pixels is 128.
        FT_Stroker_Set(stroker, grown * 64, FT_STROKER_LINECAP_ROUND, FT_STROKER_LINEJOIN_ROUND, 0);
        FT_Glyph_StrokeBorder(&shape, stroker, false, true);
        FT_Stroker_Done(stroker);
    }
    // The last argument lets the bitmap replace the outline in `shape`, so the one FT_Done_Glyph
    // below frees whichever is there.
    if (FT_Glyph_To_Bitmap(&shape, FT_RENDER_MODE_NORMAL, nullptr, true) == 0) {
        auto* drawn = reinterpret_cast<FT_BitmapGlyph>(shape);
        const FT_Bitmap& bitmap = drawn->bitmap;
        // A rim of clear pixels keeps neighbours in the atlas out when letters are scaled.
        const int rim = 1 + 2 * blurred;
        const int width = int(bitmap.width) + 2 * rim, height = int(bitmap.rows) + 2 * rim;
        if (bitmap.width && bitmap.rows && width <= Atlas::kLargest && height <= Atlas::kLargest) {
            std::vector<uint8_t> cover(size_t(width * height));
            for (int y = 0; y < int(bitmap.rows); ++y) {
                std::copy_n(bitmap.buffer + y * bitmap.pitch, bitmap.width,
                            &cover[size_t((y + rim) * width + rim)]);
            }
            if (blurred > 0) Blur(cover, width, height, blurred);
            Picture picture(width, height);
            for (size_t i = 0; i < cover.size(); ++i) {
                // White everywhere, with the cover only in alpha: the text's colour can then
                // multiply it, and soft edges don't darken.
                std::fill_n(&picture.pixels[i * 4], 3, uint8_t(255));
                picture.pixels[i * 4 + 3] = cover[i];
            }
            Atlas::Place place = Atlas::Add(picture);
            glyph.texture = place.texture;
            glyph.uvMin = place.min;
            glyph.uvMax = place.max;
            // `top` counts up from the base line. With top 20, 24 rows and a rim of 1 the height
            // is 26, so the quad runs from -5 to 21.
            glyph.min = {drawn->left - rim, drawn->top + rim - height};
            glyph.max = glyph.min + Vec2(width, height);
        }
    }
    FT_Done_Glyph(shape);
    return glyph;
}

}  // namespace engine
