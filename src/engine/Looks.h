// What tweens and clips change without knowing the class: components with these looks implement them.
#pragma once

#include "engine/Math.h"

namespace engine {

/// Fades everything below it: a group of the screen.
class HasGroupAlpha {
  public:
    virtual ~HasGroupAlpha() = default;
    virtual float GetAlpha() const = 0;
    virtual void SetAlpha(float alpha) = 0;
};

/// An image, a text, a sprite, a model with a tint.
class HasColor {
  public:
    virtual ~HasColor() = default;
    virtual Color GetColor() const = 0;
    virtual void SetColor(Color color) = 0;
};

/// A rectangle of the screen.
class HasAnchoredPosition {
  public:
    virtual ~HasAnchoredPosition() = default;
    virtual Vec2 GetAnchoredPosition() const = 0;
    virtual void SetAnchoredPosition(Vec2 position) = 0;
};

}  // namespace engine
