#pragma once

#include "engine/ui/ScrollView.h"
#include "ui/widgets/UIScrollContent.h"

/// A scrolled line without end: what leaves it on one side comes back on the other. It can move by itself and be
/// dragged. The line must be longer than what is seen of it by one child.
class UICarouselScroll : public ScrollView {
    COMPONENT(UICarouselScroll, ScrollView);

  public:
    Ref<UIScrollContent> scrollContent;
    /// Beside the content: a child beyond one of them changes sides. Of a column the lower and the upper one.
    Ref<Rect> leftBound, rightBound;
    float autoScrollSpeed = 150;      ///< units in a second, to the left or downwards
    bool autoScroll = false;

    bool isDragging() const { return _isDragging; }
    void ResetCarousel() { PlaceContent(Vec2(0)); }
    void AdjustContent(Vec2 offset) { PlaceContent(content->AnchoredPosition() + offset); }

    void OnBeginDrag(const PointerEvent& event) override;
    void OnEndDrag(const PointerEvent& event) override;

  protected:
    void OnCreated() override;
    void OnUpdate() override;
    void OnLateUpdate() override;
    void OnDisabled() override { _isDragging = false; }

  private:
    int Axis() const { return scrollContent->direction == UIScrollContent::Direction::Horizontal ? 0 : 1; }
    void PlaceContent(Vec2 position);
    void Wrap(bool isPositive);  ///< after a movement to the right or upwards, or the other way
    bool PassThreshold(const Ref<Object>& item, bool isPositive) const;
    bool _isDragging = false;
    Vec2 _lastPosition{0};  ///< of the content
};
