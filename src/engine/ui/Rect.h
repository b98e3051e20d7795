// A rectangle of the screen, placed by anchors in the rectangle above it. Every object of a user interface
// has one; an object without gets one that fills its parent.
//
//     "Rect": {"anchor": "TopRight", "position": [-20, -20], "size": [300, 90]}
//     "Rect": {"anchor": "Stretch", "margins": [24, 90, 24, 24]}
//
// In files `size` counts only where the anchors leave it open, and `margins` where they stretch.
//
// Units are those of the canvas: a screen canvas is at least 1920 x 1080 units large. Up is positive.
#pragma once

#include <optional>

#include "engine/Component.h"
#include "engine/Looks.h"

namespace engine {

/// The share of the parent (0,0 lower left, 1,1 upper right) that a rectangle's sides follow. In files
/// [min x, min y, max x, max y] or a name: TopLeft, Top, TopRight, Left, Center, Right, BottomLeft, Bottom,
/// BottomRight; StretchTop, StretchMiddle, StretchBottom (full width); StretchLeft, StretchCenter,
/// StretchRight (full height); Stretch (both).
struct Anchors {
    Vec2 min{0.5f}, max{0.5f};
    bool isSettled = false;  ///< no longer as read from a file: sizes and margins were brought in line with it
};
template <>
struct Codec<Anchors> {
    static bool Read(Anchors& v, const Reader& in);
    static void Write(const Anchors& v, Writer& out);
};

/// Sides of a rectangle: left, top, right, bottom.
struct Edges {
    float left = 0, top = 0, right = 0, bottom = 0;
    Edges() = default;
    Edges(float all) : left(all), top(all), right(all), bottom(all) {}
    Edges(float l, float t, float r, float b) : left(l), top(t), right(r), bottom(b) {}
    bool operator==(const Edges&) const = default;
};
/// In files [left, top, right, bottom], [horizontal, vertical] or one number for all.
template <>
struct Codec<Edges> {
    static bool Read(Edges& v, const Reader& in);
    static void Write(const Edges& v, Writer& out);
};

class Rect : public Component, public HasAnchoredPosition {
    COMPONENT(Rect, Component);

  public:
    /// From the anchors (their middle, weighted by the pivot) to the pivot.
    Vec2 AnchoredPosition() const;
    void SetAnchoredPosition(Vec2 position) override;
    Vec2 GetAnchoredPosition() const override { return AnchoredPosition(); }

    Vec2 AnchorMin() const { return anchor_.min; }
    Vec2 AnchorMax() const { return anchor_.max; }
    void SetAnchors(Vec2 min, Vec2 max);  ///< keeps pivot, anchored position and size difference
    /// The point of the rectangle (0..1) that is placed, turned and scaled about. The anchors' own middle
    /// unless set: a rectangle anchored top left hangs by its top left corner.
    Vec2 Pivot() const;
    void SetPivot(Vec2 pivot);

    Vec2 Size() const;  ///< now, whatever the anchors
    float Width() const { return Size().x; }
    float Height() const { return Size().y; }
    void SetSize(Vec2 size);
    void SetWidth(float width) { SetSize({width, Size().y}); }
    void SetHeight(float height) { SetSize({Size().x, height}); }
    /// What the size adds to the span of the anchors.
    Vec2 SizeDelta() const { return size_; }
    void SetSizeDelta(Vec2 delta);
    /// Fills the parent but for these margins.
    void Stretch(const Edges& margins = {});

    /// Lower left and upper right corner as seen from its own pivot.
    Vec2 LocalMin() const;
    Vec2 LocalMax() const;
    /// Lower left, upper left, upper right, lower right; on a screen canvas in pixels of the screen.
    std::array<Vec3, 4> WorldCorners() const;
    Vec3 WorldCenter() const;
    /// Whether a point of the screen (pixels) lies within; a world canvas is seen from the main camera.
    bool Contains(Vec2 screenPoint) const;
    /// Where a point of the screen lies, as seen from the pivot.
    std::optional<Vec2> ToLocalPoint(Vec2 screenPoint) const;

    /// The rectangle above, absent at the top of a canvas.
    Ref<Rect> ParentRect() const;

    /// The rectangle of an object; one that fills its parent is added when it has none.
    static Rect& Of(Object& object);

  protected:
    void OnLoaded() override;
    void OnEnabled() override;
    void OnParentChanged() override;
    void OnDestroyed() override;

  private:
    friend class Canvas;
    friend class Layout;
    friend class UiLayout;
    void ApplyMargins();
    Rect* Above() const;        ///< the rectangle that holds it, null at the top of a canvas
    Vec2 ParentSize() const;
    Vec2 BasePosition() const;  ///< local position of the pivot for an anchored position of zero
    void Place() const;         ///< brings the object's local position in line, whichever of the two changed
    void PlaceFromTop() const;  ///< the same for all above, then itself
    static void Changed() { ++changes_; }

    Anchors anchor_;
    std::optional<Vec2> pivot_;
    mutable Vec2 position_{0};
    Vec2 size_{100, 100};
    std::optional<Edges> margins_;  ///< as read from a file, until applied
    // running state
    mutable Vec2 placed_{0};  ///< the local position written last
    mutable bool wasPlaced_ = false;
    mutable Vec2 sizeNow_{0};       ///< good while no rectangle changed its size
    mutable uint32_t sizeSince_ = 0;
    inline static uint32_t changes_ = 1;  ///< grows whenever some size may have changed
};

}  // namespace engine
