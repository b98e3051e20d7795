// A picture for the screen: a PNG or JPEG, or an SVG, which is drawn afresh for the size at which it is
// shown. Small ones share one texture, so that a canvas full of icons is drawn at once.
//
// A name without a folder is an icon of assets/ui/icons: "cart" is assets/ui/icons/cart.svg. Others are paths
// below assets/, without ending: "textures/poster". The path of a model shows that model: "models/furniture/stool";
// that of a person's template shows their face: "templates/characters/cook".
#pragma once

#include <memory>
#include <string>

#include "engine/Math.h"

namespace engine {

class Texture;

class Sprite {
  public:
    static std::shared_ptr<Sprite> LoadAsset(const std::string& path);
    static bool AssetExists(const std::string& path);
    /// Shows a texture: a photo, or what a camera draws.
    static std::shared_ptr<Sprite> From(std::shared_ptr<Texture> texture);

    std::string path;
    /// In pixels of the file, or its own units for an SVG.
    Vec2 Size() const { return size_; }

    /// Its place in a texture: upper left and lower right corner as shares.
    struct Place {
        std::shared_ptr<Texture> texture;  ///< null when there is nothing to show
        Vec2 min{0}, max{1};
    };
    /// For the drawing code: ready to be shown so many pixels large.
    Place PlaceFor(Vec2 pixels) const;

    Sprite();
    ~Sprite();

  private:
    struct Pictures;
    Vec2 size_{0};
    std::string file_;
    std::shared_ptr<Texture> texture_;
    std::unique_ptr<Pictures> pictures_;
};

}  // namespace engine
