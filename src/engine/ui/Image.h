// A picture, an icon or a plain shape in a rectangle. Panels, buttons and bars need no picture files: a
// rectangle with round corners, a border, a gradient and a soft shadow is drawn sharp at every size.
//
//     "Image": {"color": "#fff6e6", "radius": 28, "border": 4, "borderColor": "#e5d3b3", "shadow": 16}
//     "Image": {"sprite": "cart", "keepAspect": true}
#pragma once

#include "engine/Asset.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/Rect.h"
#include "engine/ui/Sprite.h"

namespace engine {

/// How much of an image shows, from which side it grows.
ENUM(FillKind, Whole, FromLeft, FromRight, FromBottom, FromTop, Clockwise, CounterClockwise);

class Image : public Graphic {
    COMPONENT(Image, Graphic);

  public:
    Asset<Sprite> sprite;      ///< none: the shape alone
    bool keepAspect = false;   ///< fits the picture into the rectangle undistorted
    Edges slices;              ///< pixels at the picture's sides that keep their size when it is stretched

    float radius = 0;          ///< of the corners, in units; more than half the size makes a pill or a circle
    std::optional<Paint> bottomColor;  ///< the colour runs from `color` at the top to this
    float border = 0;          ///< width in units, inside the rectangle
    Paint borderColor{0, 0, 0, 1};
    float lip = 0;             ///< a rim below the face, as thick toy buttons have
    Paint lipColor{0, 0, 0, 0.3f};
    float shadow = 0;          ///< softness in units; 0: none
    Paint shadowColor{0.1f, 0.07f, 0.2f, 0.35f};
    Vec2 shadowOffset{0, -6};

    FillKind fill = FillKind::Whole;
    float fillAmount = 1;      ///< 0..1; clockwise ones begin at the top

    void SetSprite(Asset<Sprite> newSprite) { sprite = std::move(newSprite); }
    void SetFillAmount(float amount) { fillAmount = amount; }

  protected:
    void Draw(Sheet& sheet) const override;
    void AddTo(Stamp& stamp) const override;
};

/// Shows a texture as it is, also one that a camera draws into.
class RawImage : public Graphic {
    COMPONENT(RawImage, Graphic);

  public:
    std::shared_ptr<Texture> texture;
    Asset<Sprite> picture;     ///< shown while no texture is set
    Vec4 part{0, 0, 1, 1};     ///< the part of the texture shown: left, bottom, width, height as shares
    float radius = 0;          ///< round corners, in units

    void SetTexture(std::shared_ptr<Texture> newTexture) { texture = std::move(newTexture); }

  protected:
    void Draw(Sheet& sheet) const override;
    void AddTo(Stamp& stamp) const override;
};

}  // namespace engine
