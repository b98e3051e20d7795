/*
 * OnUpdate may shift the content; OnLateUpdate then compares its place with the last one and lets
 * Wrap carry children from the end that leads to the other. PlaceContent writes _lastPosition too,
 * so that a jump isn't taken for a movement.
 */
#include "ui/widgets/UICarouselScroll.h"

#include "engine/Time.h"

DESCRIBE(UICarouselScroll) {
    FIELDS(scrollContent, leftBound, rightBound, autoScrollSpeed, autoScroll);
    OPERATIONS(ResetCarousel, AdjustContent);
}

void UICarouselScroll::OnCreated() {
    ScrollView::OnCreated();
    content = scrollContent->Get<Rect>();
    horizontal = Axis() == 0;
    vertical = !horizontal;
    ends = ScrollEnds::Free;
}

void UICarouselScroll::OnBeginDrag(const PointerEvent& event) {
    _isDragging = true;
    ScrollView::OnBeginDrag(event);
}

void UICarouselScroll::OnEndDrag(const PointerEvent& event) {
    _isDragging = false;
    ScrollView::OnEndDrag(event);
}

void UICarouselScroll::PlaceContent(Vec2 position) {
    // A glide still running would carry the content away from its new place.
    StopGliding();
    content->SetAnchoredPosition(position);
    _lastPosition = position;
}

void UICarouselScroll::OnUpdate() {
    if (!autoScroll || _isDragging) return;
    Vec2 position = content->AnchoredPosition();
    // At a speed of 150, a frame of 0.02 seconds moves the content by 3 units.
    position[Axis()] -= autoScrollSpeed * Time::Delta();
    content->SetAnchoredPosition(position);
}

void UICarouselScroll::OnLateUpdate() {
    ScrollView::OnLateUpdate();
    // Whatever moved it: itself, a finger, the wheel, or the glide after a drag.
    Vec2 position = content->AnchoredPosition();
    float moved = position[Axis()] - _lastPosition[Axis()];
    _lastPosition = position;
    if (moved != 0) Wrap(moved > 0);
}

bool UICarouselScroll::PassThreshold(const Ref<Object>& item, bool isPositive) const {
    // Children are placed within the content and the bounds beside it, so the two are added:
    // content at -300 and child at 250 give -50.
    float place = content->object()->LocalPosition()[Axis()] + item->LocalPosition()[Axis()];
    float bound = (isPositive ? rightBound : leftBound)->object()->LocalPosition()[Axis()];
    return isPositive ? place > bound : place < bound;
}

void UICarouselScroll::Wrap(bool isPositive) {
    Object& line = *scrollContent->object();
    const int count = line.ChildCount();
    // A fast swipe may carry several past the end within one frame.
    for (int i = 0; i < count; ++i) {
        Ref<Object> first = line.Child(0), last = line.Child(count - 1);
        Ref<Object> leading = isPositive ? last : first, other = isPositive ? first : last;
        // If the outermost child is still inside, those behind it are too.
        if (!PassThreshold(leading, isPositive)) return;
        Vec3 place = other->LocalPosition();
        // One step beyond the opposite end: with the last child at 500 and a step of 120, the
        // first goes to 620.
        place[Axis()] += isPositive ? -scrollContent->Step() : scrollContent->Step();
        leading->SetLocalPosition(place);
        // The order of the children must follow their places, as the next round takes the first
        // and last child for the ends.
        leading->SetSiblingIndex(isPositive ? 0 : count - 1);
    }
}
