#pragma once

#include "engine/ui/Rect.h"

using namespace engine;

/// Lays the children of a scrolled area out in a line, from the left or from the bottom. Unlike a Row it does so
/// only when told, so that a carousel may move them afterwards.
class UIScrollContent : public Component {
    COMPONENT(UIScrollContent, Component);

  public:
    CLASS_ENUM(Direction, Horizontal = 0, Vertical = 1);
    float itemSpacing = 0, horizontalMargin = 0, verticalMargin = 0;  ///< units
    Direction direction = Direction::Horizontal;

    void Initialize();
    void InitializeContent(Direction dir);
    /// From one child to the next.
    float Step() const { return (direction == Direction::Horizontal ? _childSize.x : _childSize.y) + itemSpacing; }
    float width() const { return _size.x; }
    float height() const { return _size.y; }
    float childWidth() const { return _childSize.x; }
    float childHeight() const { return _childSize.y; }

  private:
    Vec2 _size{0}, _childSize{0};
};
