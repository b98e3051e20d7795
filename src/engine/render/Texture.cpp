/*
 * Makes textures from files, from pixels or empty, and keeps their pixels in memory, so that they
 * can be changed and read without a display. Update writes to that memory and then widens the
 * range of changed rows in the upload, if there is one. Targets have no pixels here, so Read
 * fetches theirs from the display.
 */
#include "engine/render/Texture.h"

#include <algorithm>
#include <cstring>

#include "engine/Log.h"
#include "engine/render/Gpu.h"

namespace engine {

Texture::Texture(Kind kind, int width, int height) : kind_(kind), width_(width), height_(height) {}
Texture::~Texture() = default;

bool Texture::AssetExists(const std::string& path) {
    return Assets::FileExists("textures/" + path + ".png") || Assets::FileExists("textures/" + path + ".jpg");
}

// Where both files exist, the .png is taken. The result is null if the picture cannot be decoded,
// so callers have to check.
std::shared_ptr<Texture> Texture::LoadAsset(const std::string& path) {
    bool png = Assets::FileExists("textures/" + path + ".png");
    Picture picture = Picture::Decode(Assets::ReadFile("textures/" + path + (png ? ".png" : ".jpg")));
    if (picture.IsEmpty()) {
        log::Error("textures/{}: no picture that can be read", path);
        return nullptr;
    }
    auto texture = Create(std::move(picture));
    texture->path = path;
    return texture;
}

std::shared_ptr<Texture> Texture::Create(Picture picture) {
    std::shared_ptr<Texture> texture(new Texture(Kind::Color, picture.width, picture.height));
    texture->pixels_ = std::move(picture.pixels);
    return texture;
}

std::shared_ptr<Texture> Texture::CreateBlank(int width, int height) {
    return std::shared_ptr<Texture>(new Texture(Kind::Color, width, height));
}

std::shared_ptr<Texture> Texture::CreateCoverage(int width, int height) {
    std::shared_ptr<Texture> texture(new Texture(Kind::Coverage, width, height));
    texture->pixels_.resize(size_t(width) * size_t(height));
    return texture;
}

std::shared_ptr<Texture> Texture::CreateTarget(int width, int height) {
    std::shared_ptr<Texture> texture(new Texture(Kind::Target, std::max(width, 1), std::max(height, 1)));
    texture->shrinks = false;
    return texture;
}

// A part that reaches over an edge is dropped whole, not cut to fit, and so is one for a target.
void Texture::Update(int x, int y, int width, int height, const uint8_t* pixels) {
    if (kind_ == Kind::Target || x < 0 || y < 0 || width <= 0 || height <= 0 || x + width > width_ ||
        y + height > height_) {
        return;
    }
    size_t bytes = kind_ == Kind::Coverage ? 1 : 4;
    const size_t rowBytes = size_t(width_) * bytes;
    int last = y + height;
    if (pixels_.size() < size_t(last) * rowBytes) {
        constexpr int kRows = 128;  // at a time, and at least one clear one below what is drawn
        // Ten rows from 120 end at 130, and memory grows to 256 rows; an end at exactly 128 gives
        // 256 as well, which keeps the clear row.
        last = std::min((last / kRows + 1) * kRows, height_);
        pixels_.reserve(size_t(height_) * rowBytes);  // costs nothing until it is written to
        pixels_.resize(size_t(last) * rowBytes);
    }
    for (int row = 0; row < height; ++row) {
        std::memcpy(&pixels_[(size_t(y + row) * size_t(width_) + size_t(x)) * bytes],
                    pixels + size_t(row) * size_t(width) * bytes, size_t(width) * bytes);
    }
    if (upload_) {
        upload_->Changed();
        // An empty range means that no change is waiting. The lower end is last, not y + height,
        // so that rows just added as clear ones are included.
        bool clean = upload_->top >= upload_->bottom;
        upload_->top = clean ? y : std::min(upload_->top, y);
        upload_->bottom = clean ? last : std::max(upload_->bottom, last);
    }
}

Picture Texture::Read() const {
    if (kind_ == Kind::Target) {
        Gpu* gpu = Gpu::Current();
        if (!gpu || !upload_ || upload_->generation != gpu->Generation()) return {};
        return gpu->Read(gpu->TargetOf(const_cast<Texture&>(*this)).framebuffer, width_, height_, true);
    }
    Picture picture(width_, height_);
    if (kind_ == Kind::Color) {
        // A blank texture may hold fewer rows than its height; the lines below them stay as
        // Picture made them.
        std::copy(pixels_.begin(), pixels_.end(), picture.pixels.begin());
    } else {
        for (size_t i = 0; i < pixels_.size(); ++i) {
            std::memset(&picture.pixels[i * 4], 255, 3);
            picture.pixels[i * 4 + 3] = pixels_[i];
        }
    }
    return picture;
}

}  // namespace engine
