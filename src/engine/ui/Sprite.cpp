/*
 * Finds pictures by name and hands out textures of them in the size they are shown at. LoadAsset
 * finds the file, checks that it can be used and notes its size, while the drawing itself waits
 * for PlaceFor. That picks a length for the longer side, looks it up in the pictures already drawn
 * and otherwise draws, halves or renders one and puts it into the atlas or a texture of its own. A
 * sprite made by From skips all this and returns its texture whole.
 */
#include "engine/ui/Sprite.h"

#include <cairo.h>
#include <librsvg/rsvg.h>

#include <algorithm>
#include <cmath>
#include <map>

#include "engine/Asset.h"
#include "engine/Log.h"
#include "engine/Object.h"
#include "engine/render/Model.h"
#include "engine/render/ModelPicture.h"
#include "engine/render/Portrait.h"
#include "engine/render/Quality.h"
#include "engine/render/Texture.h"
#include "engine/ui/Atlas.h"

namespace engine {

namespace {

// The order decides when several files share a name: an SVG wins over a PNG.
const char* const kEndings[] = {".svg", ".png", ".jpg", ".json"};
constexpr int kModelSize = 256;  // pixels of a model's picture

std::string FileOf(const std::string& path) {
    if (path.empty()) return {};
    std::string file = path.find('/') == path.npos ? "ui/icons/" + path : path;
    for (const char* ending : kEndings) {
        if (Assets::FileExists(file + ending)) return file + ending;
    }
    return {};
}

/// Half as large, as often as it takes to come close to the size shown: clean at any size.
Picture Halved(const Picture& from) {
    Picture to(std::max(from.width / 2, 1), std::max(from.height / 2, 1));
    for (int y = 0; y < to.height; ++y) {
        for (int x = 0; x < to.width; ++x) {
            const uint8_t* four[] = {
                from.At(x * 2, y * 2), from.At(std::min(x * 2 + 1, from.width - 1), y * 2),
                from.At(x * 2, std::min(y * 2 + 1, from.height - 1)),
                from.At(std::min(x * 2 + 1, from.width - 1), std::min(y * 2 + 1, from.height - 1))};
            int alpha = 0, sums[3] = {};
            for (const uint8_t* one : four) {
                alpha += one[3];
                // Colours are weighted by alpha, so clear pixels don't darken the edges: one
                // opaque red pixel among three clear black ones stays full red, with alpha 63.
                for (int i = 0; i < 3; ++i) sums[i] += one[i] * one[3];
            }
            uint8_t* out = to.At(x, y);
            for (int i = 0; i < 3; ++i) out[i] = alpha ? uint8_t(sums[i] / alpha) : four[0][i];
            out[3] = uint8_t(alpha / 4);
        }
    }
    return to;
}

struct HandleEnd {
    void operator()(RsvgHandle* handle) const { g_object_unref(handle); }
};
using SvgHandle = std::unique_ptr<RsvgHandle, HandleEnd>;

// Null after a failure, which is logged here; callers must check before they use the handle.
SvgHandle ReadSvg(const std::string& file) {
    std::string text = Assets::ReadFile(file);
    GError* error = nullptr;
    RsvgHandle* handle =
        rsvg_handle_new_from_data(reinterpret_cast<const guint8*>(text.data()), gsize(text.size()), &error);
    if (error) {
        log::Error("{}: {}", file, error->message);
        g_error_free(error);
    }
    return SvgHandle(handle);
}

Picture DrawSvg(const std::string& file, int width, int height) {
    SvgHandle svg = ReadSvg(file);
    if (!svg) return {};
    cairo_surface_t* surface = cairo_image_surface_create(CAIRO_FORMAT_ARGB32, width, height);
    cairo_t* cairo = cairo_create(surface);
    RsvgRectangle whole{0, 0, double(width), double(height)};
    rsvg_handle_render_document(svg.get(), cairo, &whole, nullptr);
    cairo_destroy(cairo);
    // Cairo requires a flush before the pixels of a surface are read directly.
    cairo_surface_flush(surface);
    Picture picture(width, height);
    const unsigned char* data = cairo_image_surface_get_data(surface);
    const int stride = cairo_image_surface_get_stride(surface);
    for (int y = 0; y < height; ++y) {
        for (int x = 0; x < width; ++x) {
            // Cairo keeps ARGB32 as whole 32-bit numbers in the machine's byte order, so reading
            // them as such finds alpha in the top byte everywhere. Rows are stride bytes apart,
            // which may be more than the width needs.
            uint32_t pixel = reinterpret_cast<const uint32_t*>(data + y * stride)[x];
            uint32_t alpha = pixel >> 24;
            uint8_t* out = picture.At(x, y);
            for (int i = 0; i < 3; ++i) {
                uint32_t part = pixel >> (16 - 8 * i) & 0xff;
                // Cairo's colours are already multiplied by alpha, and this divides it out again:
                // 64 at alpha 128 becomes 127. Fully clear pixels would divide by 0 and turn black
                // instead.
                out[i] = alpha ? uint8_t(std::min(part * 255 / alpha, 255u)) : 0;
            }
            out[3] = uint8_t(alpha);
        }
    }
    cairo_surface_destroy(surface);
    return picture;
}

bool IsSvg(const std::string& file) {
    return file.ends_with(".svg");
}

bool IsPerson(const std::string& file) {
    return file.starts_with("templates/");
}

bool IsModel(const std::string& file) {
    return file.ends_with(".json") && !IsPerson(file);
}

}  // namespace

struct Sprite::Pictures {
    Picture original;            ///< of a PNG or JPEG
    std::map<int, Place> drawn;  ///< by the length of the longer side in pixels
};

Sprite::Sprite() : pictures_(std::make_unique<Pictures>()) {}
Sprite::~Sprite() = default;

bool Sprite::AssetExists(const std::string& path) {
    return !FileOf(path).empty();
}

std::shared_ptr<Sprite> Sprite::LoadAsset(const std::string& path) {
    std::string file = FileOf(path);
    if (file.empty()) {
        log::Error("there is no picture \"{}\"", path);
        return nullptr;
    }
    auto sprite = std::make_shared<Sprite>();
    sprite->path = path;
    sprite->file_ = file;
    if (IsPerson(file)) {
        // Templates are loaded by the name below their folder: "templates/characters/cook" asks
        // for "characters/cook". Models keep their whole path.
        if (!Assets::Load<Template>(path.substr(path.find('/') + 1))) return nullptr;
        sprite->size_ = Vec2(kModelSize);
    } else if (IsModel(file)) {
        if (!Assets::Load<Model>(path)) return nullptr;
        sprite->size_ = Vec2(kModelSize);
    } else if (IsSvg(file)) {
        SvgHandle svg = ReadSvg(file);
        double width = 0, height = 0;
        // An SVG that can't be read or states no size in pixels counts as 100 by 100, so the
        // sprite still loads.
        if (!svg || !rsvg_handle_get_intrinsic_size_in_pixels(svg.get(), &width, &height))
            width = height = 100;
        sprite->size_ = {width, height};
    } else {
        sprite->pictures_->original = Picture::Decode(Assets::ReadFile(file));
        sprite->size_ = {sprite->pictures_->original.width, sprite->pictures_->original.height};
        if (sprite->pictures_->original.IsEmpty()) {
            log::Error("{} is no picture", file);
            return nullptr;
        }
    }
    return sprite;
}

std::shared_ptr<Sprite> Sprite::From(std::shared_ptr<Texture> texture) {
    auto sprite = std::make_shared<Sprite>();
    if (texture) sprite->size_ = {texture->Width(), texture->Height()};
    sprite->texture_ = std::move(texture);
    return sprite;
}

Sprite::Place Sprite::PlaceFor(Vec2 pixels) const {
    if (texture_) return {texture_, {0, 0}, {1, 1}};
    if (file_.empty() || size_.x <= 0 || size_.y <= 0) return {};
    const float longer = std::max(size_.x, size_.y);
    // Small icons are drawn for their very size, larger pictures for the next of a few steps.
    int wanted = int(std::ceil(std::max(pixels.x, pixels.y)));
    constexpr int kSmall = 96;  // pixels; icons need all of theirs, and hardly any memory
    // Halves what is asked for, but not below 96 pixels, and leaves smaller requests alone: 200
    // becomes 100, 120 becomes 96, 50 stays 50.
    if (Quality::Current().smallPictures) wanted = std::max(wanted / 2, std::min(wanted, kSmall));
    // Lengths rise by 4 up to 64, by 16 up to 128 and then double up to 2048, so 50 pixels give 52
    // and 200 give 256. Nearby sizes thus share one drawing.
    int length = 16;
    while (length < wanted && length < 2048) length += length < 64 ? 4 : length < 128 ? 16 : length;
    const bool isSvg = IsSvg(file_);
    if (!isSvg) {
        // Anything but an SVG is only ever halved from its own size, and stops before falling
        // below the length: 1000 pixels with a length of 256 give 500. A picture smaller than the
        // length keeps its size, so larger requests share one entry.
        int own = int(longer);
        while (own / 2 >= length) own /= 2;
        length = own;
    }
    auto [found, isNew] = pictures_->drawn.try_emplace(length);
    if (!isNew) return found->second;

    Picture picture;
    if (IsPerson(file_) || IsModel(file_)) {
        if (!PictureTurns::Take()) {
            // No turn was free, so the new entry is removed again; left in place, it would count
            // as drawn and the picture would stay empty for good.
            pictures_->drawn.erase(found);
            return {};
        }
        picture = IsPerson(file_) ? DrawPortrait(*Assets::Load<Template>(path.substr(path.find('/') + 1))->original, length)
                                  : DrawModelPicture(*Assets::Load<Model>(path)->GetMesh(), length);
    } else if (isSvg) {
        // The longer side gets the full length and the other keeps the proportion: 100 by 50 at
        // length 52 becomes 52 by 26. A very thin side still gets one pixel.
        Vec2 size = size_ * (float(length) / longer);
        picture =
            DrawSvg(file_, std::max(int(std::lround(size.x)), 1), std::max(int(std::lround(size.y)), 1));
    } else {
        picture = pictures_->original;
        while (std::max(picture.width, picture.height) / 2 >= length) picture = Halved(picture);
    }
    // The empty place stays in the map, so a drawing that failed is not tried again at this
    // length.
    if (picture.IsEmpty()) return {};
    Place& place = found->second;
    // Small pictures go into the shared atlas, which saves changes of texture; larger ones get a
    // texture to themselves and fill it from 0 to 1.
    if (std::max(picture.width, picture.height) <= Atlas::kLargest) {
        Atlas::Place where = Atlas::Add(picture);
        place = {where.texture, where.min, where.max};
    } else {
        place = {Texture::Create(std::move(picture)), {0, 0}, {1, 1}};
    }
    return place;
}

}  // namespace engine
