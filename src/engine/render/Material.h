// How a surface looks: colour, picture, glow.
#pragma once

#include "engine/Asset.h"
#include "engine/render/Palette.h"
#include "engine/render/Texture.h"

namespace engine {

class Material : public DataAsset {
    DATA_ASSET(Material, DataAsset);

  public:
    Paint color;             ///< multiplies the model's own colours; an alpha below 1 is see-through
    bool replacesColor = false;  ///< paints over the model's own colours in place of multiplying them
    Asset<Texture> texture;
    Vec2 tiling{1, 1};
    Vec2 scroll{0, 0};       ///< how far the picture moves in a second
    float glow = 0;          ///< share of the colour that needs no light: 1 is a lamp
    bool additive = false;   ///< brightens what is behind it
    bool doubleSided = false;
    bool throughWalls = false;  ///< drawn over what hides it
};

}  // namespace engine
