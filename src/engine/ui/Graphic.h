// The base of what is drawn in a rectangle: Image, RawImage, Text.
#pragma once

#include "engine/Component.h"
#include "engine/Looks.h"
#include "engine/render/Palette.h"

namespace engine {

class Sheet;
class Stamp;

/// Where something sits in its rectangle.
ENUM(Align, TopLeft, Top, TopRight, Left, Center, Right, BottomLeft, Bottom, BottomRight);
/// 0, 0.5 or 1 from the left, and from the bottom.
Vec2 AlignShare(Align align);

class Graphic : public Component, public HasColor {
    COMPONENT(Graphic, Component);

  public:
    Paint color;                ///< multiplies what is drawn; "#rrggbb" or a name of the palette
    bool blocksPointer = true;  ///< takes the pointer where it lies; texts and ornaments let it through

    Color GetColor() const override { return color; }
    void SetColor(Color newColor) override { color = newColor; }
    void SetAlpha(float alpha) { color.a = alpha; }

  protected:
    friend class UiPainting;
    friend class Control;
    /// Adds what it shows to the canvas, in its rectangle's own space.
    virtual void Draw(Sheet& sheet) const = 0;
    /// Everything that Draw depends on; the canvas is built anew only when this differs.
    virtual void AddTo(Stamp& stamp) const;

  private:
    Color stateTint_;  ///< of the control whose state it shows
};

}  // namespace engine
