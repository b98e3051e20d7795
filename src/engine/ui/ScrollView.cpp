/*
 * Scrolls by changing the anchored position of the content, while the view stays put. Dragging,
 * wheel, bars, Show() and gliding all end in MoveTo(), which updates the bars and then tells the
 * listeners. Gap() measures how far a position overshoots the ends, and subtracting it puts the
 * content back in bounds. OnLateUpdate() measures the speed during a drag and uses it up
 * afterwards. Bars and content move each other, so movesBars_ keeps one update from setting off
 * the next.
 */
#include "engine/ui/ScrollView.h"

#include <algorithm>
#include <cmath>
#include <glm/common.hpp>
#include <glm/geometric.hpp>

#include "engine/Time.h"
#include "engine/ui/Canvas.h"

namespace engine {

DESCRIBE(ScrollView) {
    FIELDS(content, view, horizontal, vertical, ends, glide, wheelStep, horizontalBar, verticalBar,
           onScrolled);
    OPERATIONS(SetScrolled, ScrollToTop);
}

void ScrollView::OnCreated() {
    for (const Ref<Slider>& bar : {horizontalBar, verticalBar}) {
        if (bar) bar->onChanged.Add(this, [this](float) { ScrollByBar(); });
    }
}

Ref<ScrollView> ScrollView::Around(const Object& control) {
    Ref<ScrollView> scroll = control.GetInParents<ScrollView>();
    // A control that is not below the content, such as a bar beside it, gets none.
    return scroll && scroll->content && control.IsChildOf(scroll->content->object()) ? scroll : nullptr;
}

const Rect& ScrollView::View() const {
    return view ? *view : *Get<Rect>();
}

/// A positive gap lies at the left or lower end, a negative one at the right or upper end.
Vec2 ScrollView::Gap(Vec2 position) const {
    // AnchoredPosition() also brings the object in line, so it has to come before the local
    // position is read. The sums below take that local position as lying in the view's own space,
    // which holds for a direct child of the view.
    Vec2 move = position - content->AnchoredPosition();
    // Both ends as seen from the view's lower left corner.
    Vec2 pivot(content->object()->LocalPosition());
    Vec2 low = pivot + content->LocalMin() * Vec2(content->object()->LocalScale()) + move - View().LocalMin();
    Vec2 high = low + content->Size() * Vec2(content->object()->LocalScale());
    Vec2 room = View().Size(), gap(0);
    for (int axis = 0; axis < 2; ++axis) {
        if (high[axis] - low[axis] <= room[axis]) {
            // Short content rests at the left, or at the top.
            gap[axis] = axis ? high.y - room.y : low.x;
        } else if (low[axis] > 0) {
            gap[axis] = low[axis];
        } else if (high[axis] < room[axis]) {
            // Content 1000 long in a view of 300 with its low end at -750 ends at 250, a gap of
            // -50. Subtracting that moves it up to 300.
            gap[axis] = high[axis] - room[axis];
        }
    }
    return gap;
}

Vec2 ScrollView::Room() const {
    return glm::max(content->Size() * Vec2(content->object()->LocalScale()) - View().Size(), Vec2(0));
}

Vec2 ScrollView::Scrolled() const {
    if (!content) return Vec2(0);
    Vec2 room = Room();
    Vec2 low = Vec2(content->object()->LocalPosition()) +
               content->LocalMin() * Vec2(content->object()->LocalScale()) - View().LocalMin();
    // The vertical share counts from the top: with 600 of room, a low end at -450 gives 1 - 0.75 =
    // 0.25. Clamping hides the overshoot of elastic ends, and an axis without room reports 0.
    return {room.x > 0 ? std::clamp(-low.x / room.x, 0.f, 1.f) : 0,
            room.y > 0 ? std::clamp(1 + low.y / room.y, 0.f, 1.f) : 0};
}

void ScrollView::SetScrolled(Vec2 share) {
    if (!content) return;
    Vec2 by = (share - Scrolled()) * Room();
    StopGliding();
    // A growing share moves the content to the left, but upwards on the vertical axis.
    MoveTo(content->AnchoredPosition() + Vec2(horizontal ? -by.x : 0, vertical ? by.y : 0));
}

void ScrollView::MoveTo(Vec2 position) {
    if (position == content->AnchoredPosition()) return;
    content->SetAnchoredPosition(position);
    // The bars come first, so that listeners find them in line with the content.
    UpdateBars();
    onScrolled.Raise(Scrolled());
}

void ScrollView::Show(const Ref<Rect>& item) {
    if (!item || !content || !item->object()->IsChildOf(content->object())) return;
    auto corners = item->WorldCorners();
    Vec2 low(View().object()->ToLocal(corners[0])), high(View().object()->ToLocal(corners[2]));
    Vec2 min = View().LocalMin(), max = View().LocalMax(), by(0);
    for (int axis = 0; axis < 2; ++axis) {
        if (!(axis ? vertical : horizontal)) continue;
        if (high[axis] > max[axis]) by[axis] = max[axis] - high[axis];
        // Checked with the first correction included. An item longer than the view therefore ends
        // up with its left or lower end at the view's.
        if (low[axis] + by[axis] < min[axis]) by[axis] = min[axis] - low[axis];
    }
    if (by == Vec2(0)) return;
    StopGliding();
    MoveTo(content->AnchoredPosition() + by);
}

void ScrollView::OnBeginDrag(const PointerEvent& event) {
    if (!content) return;
    isDragged_ = true;
    finger_ = event.pointer;
    // Starting both at the present position keeps the first measured speed free of a jump.
    wanted_ = last_ = content->AnchoredPosition();
}

void ScrollView::OnDrag(const PointerEvent& event) {
    if (!isDragged_) OnBeginDrag(event);  // by a thumb that stayed when the other was lifted
    if (event.pointer != finger_ || !content) return;
    auto now = View().ToLocalPoint(event.position),
         before = View().ToLocalPoint(event.position - event.delta);
    if (!now || !before) return;
    // Two points in the view's space turn pixels into its units. The sum leaves out the pull at
    // the ends, which would otherwise be applied again with each event.
    wanted_ += (*now - *before) * Vec2(horizontal, vertical);
    Vec2 position = wanted_;
    if (ends != ScrollEnds::Free) {
        Vec2 gap = Gap(wanted_) * Vec2(horizontal, vertical);
        // Elastic ends follow the finger less and less.
        Vec2 kept = ends == ScrollEnds::Stop ? Vec2(0) : gap / (Vec2(1) + glm::abs(gap) * 0.006f) * 0.6f;
        // An elastic gap of 100 shrinks to 100 / 1.6 * 0.6 = 37.5, and however far the finger goes
        // it stays below 100.
        position += kept - gap;
    }
    MoveTo(position);
}

void ScrollView::OnEndDrag(const PointerEvent& event) {
    if (event.pointer == finger_) isDragged_ = false;
}

void ScrollView::OnScroll(const PointerEvent& event) {
    if (!content) return;
    StopGliding();
    Vec2 by = event.scroll * wheelStep;
    // Without vertical scrolling the up and down turns of the wheel drive the horizontal axis.
    if (!vertical) by = {-event.scroll.y * wheelStep, 0};
    Vec2 position = content->AnchoredPosition() + Vec2(horizontal ? by.x : 0, vertical ? -by.y : 0);
    // The wheel stops hard even at elastic ends.
    if (ends != ScrollEnds::Free) position -= Gap(position) * Vec2(horizontal, vertical);
    MoveTo(position);
}

void ScrollView::OnLateUpdate() {
    if (!content) return;
    // The lower bound keeps the division below from meeting a frame of zero length.
    const float seconds = std::max(Time::RealDelta(), 1e-4f);
    Vec2 position = content->AnchoredPosition();
    if (isDragged_) {
        // A blend over several frames: at 60 frames a second each new measurement counts for a
        // quarter. A finger that rests before lifting lets the speed fade, so nothing glides.
        speed_ = glm::mix(speed_, (position - last_) / seconds, std::min(seconds * 15, 1.f));
        last_ = position;
    } else {
        // The power makes the slowing independent of the frame rate: the default leaves 13.5%
        // after one second, in however many frames.
        speed_ *= glide > 0 ? std::pow(glide, seconds) : 0.f;
        if (glm::length(speed_) < 12) speed_ = Vec2(0);
        Vec2 next = position + speed_ * seconds;
        if (ends != ScrollEnds::Free) {
            // Done even at zero speed, so content that was resized or let go beyond an end also
            // comes back.
            Vec2 gap = Gap(next) * Vec2(horizontal, vertical);
            for (int axis = 0; axis < 2; ++axis) {
                if (gap[axis] == 0) continue;
                speed_[axis] *= ends == ScrollEnds::Elastic ? std::exp(-seconds * 12) : 0;
                bool isNear = std::abs(gap[axis]) < 0.5f || ends == ScrollEnds::Stop;
                // At 60 frames a second about a fifth of the gap closes in each frame. The last
                // half unit is closed at once, since the curve alone would never arrive.
                next[axis] -= isNear ? gap[axis] : gap[axis] * (1 - std::exp(-seconds * 14));
            }
        }
        MoveTo(next);
    }
    // Repeated here because sizes can change without any move.
    UpdateBars();
}

void ScrollView::ScrollByBar() {
    if (movesBars_) return;
    // The share of an axis without a bar stays as it is.
    Vec2 share = Scrolled();
    if (horizontalBar) share.x = horizontalBar->value;
    if (verticalBar) share.y = verticalBar->value;
    SetScrolled(share);
}

void ScrollView::UpdateBars() {
    if (movesBars_) return;
    movesBars_ = true;
    Vec2 share = Scrolled(), room = Room(), seen = View().Size();
    for (int axis = 0; axis < 2; ++axis) {
        Slider* bar = (axis ? verticalBar : horizontalBar).Get();
        if (!bar) continue;
        bar->object()->SetActive(room[axis] > 1);
        // The knob is as long as the part that is seen; it moves within a way shortened by as much.
        if (Rect* knob = bar->handle.Get()) {
            float length = bar->Get<Rect>()->Size()[axis];
            Vec2 size = knob->Size();
            // With 400 of 1000 units seen, a bar 500 long gets a knob of 200. It keeps at least
            // 48, or the bar's whole length if that is shorter.
            size[axis] = std::max(length * seen[axis] / std::max(seen[axis] + room[axis], 1.f),
                                  std::min(length, 48.f));
            knob->SetSize(size);
            Vec2 pivot = knob->Pivot();
            // Pivots count from below and the vertical share from the top, hence the reversal.
            pivot[axis] = axis ? 1 - share.y : share.x;
            knob->SetPivot(pivot);
        }
        // A bar being held keeps its own value, so the content does not pull it from under the
        // finger.
        if (!bar->IsPressed()) bar->SetValueQuietly(share[axis]);
    }
    movesBars_ = false;
}

}  // namespace engine
