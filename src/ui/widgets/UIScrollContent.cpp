/*
 * Measures its own area and the first child, then sets all children in a line at equal steps.
 * InitializeContent relies on the sizes that Initialize took.
 */
#include "ui/widgets/UIScrollContent.h"

DESCRIBE(UIScrollContent) {
    FIELDS(itemSpacing, horizontalMargin, verticalMargin, direction);
    OPERATIONS(Initialize);
}

void UIScrollContent::Initialize() {
    _size = Get<Rect>()->Size() - 2.f * Vec2(horizontalMargin, verticalMargin);
    _childSize = object()->ChildCount() > 0 ? Rect::Of(*object()->Child(0)).Size() : Vec2(0);
    InitializeContent(direction);
}

void UIScrollContent::InitializeContent(Direction dir) {
    const int axis = dir == Direction::Horizontal ? 0 : 1;
    // Counted from the middle: an area of 600 with children of 100 starts at -250.
    float at = (_childSize[axis] - _size[axis]) / 2;
    for (int i = 0; i < object()->ChildCount(); ++i) {
        Ref<Object> child = object()->Child(i);
        Vec3 place = child->LocalPosition();
        place[axis] = at;
        place.z = 0;
        child->SetLocalPosition(place);
        at += _childSize[axis] + itemSpacing;
    }
}
