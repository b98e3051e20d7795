// A picture on things and on the screen: a file below assets/textures/, pixels made by code, or what a
// camera sees. Exists and knows its size without a display.
#pragma once

#include <memory>
#include <string>

#include "engine/Asset.h"
#include "engine/render/Picture.h"

namespace engine {

class Texture {
  public:
    /// "town/sign" is assets/textures/town/sign.png.
    static std::shared_ptr<Texture> LoadAsset(const std::string& path);
    static bool AssetExists(const std::string& path);

    static std::shared_ptr<Texture> Create(Picture picture);
    /// Clear at first, and filled from above: memory is taken for as many rows as `Update` has reached.
    static std::shared_ptr<Texture> CreateBlank(int width, int height);
    /// One byte a pixel, read as white with that opacity: for letters.
    static std::shared_ptr<Texture> CreateCoverage(int width, int height);
    /// What a camera draws into.
    static std::shared_ptr<Texture> CreateTarget(int width, int height);
    ~Texture();
    Texture(const Texture&) = delete;

    std::string path;  ///< empty for those made by code
    int Width() const { return width_; }
    int Height() const { return height_; }
    float Aspect() const { return height_ ? float(width_) / float(height_) : 1; }
    bool IsTarget() const { return kind_ == Kind::Target; }

    /// Replaces a part; `pixels` has the texture's own kind: 4 bytes each, or 1 for coverage.
    void Update(int x, int y, int width, int height, const uint8_t* pixels);
    // Whatever it was made from, 0, 0 is its upper left corner.

    /// The picture as it is now; for a target what was last drawn, empty without a display.
    Picture Read() const;

    bool repeats = false;  ///< goes on past its edges
    bool smooth = true;    ///< off for crisp big pixels
    bool shrinks = true;   ///< kept in smaller sizes too, to look calm from afar; off for those that change often

  private:
    friend class Gpu;
    enum class Kind { Color, Coverage, Target };
    Texture(Kind kind, int width, int height);

    Kind kind_;
    int width_, height_;
    std::vector<uint8_t> pixels_;  ///< empty for targets
    struct Upload;                 ///< the part that lives with the display, made when first drawn
    mutable std::unique_ptr<Upload> upload_;
};

}  // namespace engine
