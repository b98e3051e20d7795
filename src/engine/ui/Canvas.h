// The top of a tree of rectangles: laid over the screen, or standing in the world.
#pragma once

#include "engine/Component.h"
#include "engine/Looks.h"

namespace engine {

ENUM(CanvasKind, Screen, World);

class Canvas : public Component {
    COMPONENT(Canvas, Component);

  public:
    /// Screen: fills the screen at any shape of it; at least 1920 x 1080 units are always visible, and more
    /// in the direction in which the screen is longer. Its object's pose is set so that world positions of
    /// all below are pixels of the screen.
    /// World: stays where its object is, `size` units large; scale the object to bring units to metres.
    CanvasKind kind = CanvasKind::Screen;
    int order = 0;                ///< higher ones are drawn later and take the pointer first
    Vec2 size{400, 200};          ///< of a world canvas, in units
    bool takesPointer = true;     ///< false: never in the way of a tap, not even its buttons
    bool takesKeys = true;        ///< its controls can be reached by keys; false for a HUD
    bool facesCamera = false;     ///< a world canvas is drawn turned towards each camera
    bool throughWalls = false;    ///< a world canvas is drawn over everything
    float visibleWithin = 0;      ///< metres from the camera beyond which a world canvas isn't drawn; 0: always

    /// What turns towards whoever looks is there for players who walk about: false while nothing may hang in the picture.
    static inline bool showsFacing = true;
    bool isTurned = false;        ///< something else turns it towards the camera

    /// Pixels of the screen for one unit; metres for a world canvas.
    float UnitScale() const;
    /// Size in units.
    Vec2 Size() const;

    static constexpr float kReferenceWidth = 1920, kReferenceHeight = 1080;

  protected:
    void OnEnabled() override;

  private:
    friend class Rect;
    friend class UiLayout;
    void Fit();  ///< brings the object's pose in line with the screen
    Vec2 fitted_{0};
};

/// Fades, switches off or makes transparent to the pointer all that is on its object and below.
class CanvasGroup : public Component, public HasGroupAlpha {
    COMPONENT(CanvasGroup, Component);

  public:
    float alpha = 1;
    bool interactable = true;    ///< false: controls below look and act disabled
    bool listens = true;         ///< false: controls below look as ever and do nothing
    bool blocksPointer = true;   ///< false: the pointer goes through all below
    bool ignoresParents = false; ///< groups above have no say here

    float GetAlpha() const override { return alpha; }
    void SetAlpha(float newAlpha) override { alpha = newAlpha; }
    void SetInteractable(bool on) { interactable = on; }
};

/// Shows what lies below it only inside its own rectangle, and takes the pointer only there.
class ClipArea : public Component {
    COMPONENT(ClipArea, Component);
};

/// Keeps its rectangle inside the part of the screen that no notch or rounded corner covers.
class SafeArea : public Component {
    COMPONENT(SafeArea, Component);

  public:
    bool left = true, top = true, right = true, bottom = true;  ///< the sides that give way
};

}  // namespace engine
