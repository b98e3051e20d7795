// A window onto a larger rectangle that is moved by dragging, wheel, scrollbars or keys.
#pragma once

#include "engine/ui/PointerEvents.h"
#include "engine/ui/Rect.h"
#include "engine/ui/Slider.h"

namespace engine {

/// What happens at the ends: pulls back softly, stops, or goes on for ever.
ENUM(ScrollEnds, Elastic, Stop, Free);

class ScrollView : public Component, public PointerDrag, public PointerScroll {
    COMPONENT(ScrollView, Component);

  public:
    Ref<Rect> content;
    Ref<Rect> view;               ///< the window, which should clip; the own rectangle when unset
    bool horizontal = false;
    bool vertical = true;
    ScrollEnds ends = ScrollEnds::Elastic;
    float glide = 0.135f;         ///< share of the speed left a second after letting go; 0: stops at once
    float wheelStep = 90;         ///< units for a turn of the wheel
    Ref<Slider> horizontalBar, verticalBar;  ///< hidden while everything fits
    Event<Vec2> onScrolled;       ///< with the new Scrolled()

    /// The one that a control can be scrolled in; absent when there is none.
    static Ref<ScrollView> Around(const Object& control);
    const Rect& View() const;
    /// 0..1 from the left and from the top.
    Vec2 Scrolled() const;
    void SetScrolled(Vec2 share);
    void ScrollToTop() { SetScrolled({Scrolled().x, 0}); }
    /// Just as far as needed to see it.
    void Show(const Ref<Rect>& item);
    void StopGliding() { speed_ = Vec2(0); }

    void OnBeforeDrag(const PointerEvent&) override { StopGliding(); }
    void OnBeginDrag(const PointerEvent&) override;
    void OnDrag(const PointerEvent&) override;
    void OnEndDrag(const PointerEvent&) override;
    void OnScroll(const PointerEvent&) override;

  protected:
    void OnCreated() override;
    void OnLateUpdate() override;

  private:
    /// How far the content would leave a gap at its ends, were it there.
    Vec2 Gap(Vec2 position) const;
    Vec2 Room() const;          ///< how far it can move altogether
    void MoveTo(Vec2 position);
    void ScrollByBar();         ///< what the bars were dragged to
    void UpdateBars();

    Vec2 speed_{0};             ///< units in a real second
    Vec2 wanted_{0};            ///< where the finger wants it, without the pull at the ends
    Vec2 last_{0};
    bool isDragged_ = false;
    int finger_ = 0;            ///< that drags it: the last of several
    bool movesBars_ = false;
};

}  // namespace engine
