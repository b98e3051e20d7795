/*
 * Turns finger events into the state of on-screen controls in the input system. A button reports
 * held or let go, a stick reports a vector no longer than 1, and a look area passes on how far a
 * drag went. Button and stick also let go when they are disabled, or their actions would stay
 * held.
 */
#include "engine/ui/TouchControls.h"

#include <glm/geometric.hpp>

#include "engine/input/Input.h"
#include "engine/ui/Canvas.h"

namespace engine {

DESCRIBE(TouchButton) {
    FIELDS(control);
}
DESCRIBE(TouchStick) {
    FIELDS(control, reach, base, knob);
}
DESCRIBE(TouchLook) {
    FIELDS(control);
}

void TouchButton::OnPointerDown(const PointerEvent& event) {
    Control::OnPointerDown(event);
    if (IsPressed()) Input::ScreenButton(control, true);
}

void TouchButton::OnPointerUp(const PointerEvent& event) {
    Control::OnPointerUp(event);
    Input::ScreenButton(control, false);
}

void TouchButton::OnDisabled() {
    if (IsPressed()) Input::ScreenButton(control, false);
    Control::OnDisabled();
}

void TouchStick::Push(Vec2 value) {
    value_ = value;
    if (knob) knob->SetAnchoredPosition(value * reach);
    Input::ScreenStick(control, value);
}

void TouchStick::OnPointerDown(const PointerEvent& event) {
    if (finger_ >= 0) return;  // one thumb at a time
    finger_ = event.pointer;
    Ref<Rect> area = Get<Rect>();
    middle_ = area->ToLocalPoint(event.position).value_or(Vec2(0));
    if (base) {
        home_ = base->AnchoredPosition();
        // Shifts the base by the gap between its centre and the finger, both in the area's space.
        // home_ keeps the old place for the lift.
        base->SetAnchoredPosition(home_ + middle_ - Vec2(area->object()->ToLocal(base->WorldCenter())));
    }
    Push(Vec2(0));
}

void TouchStick::OnDrag(const PointerEvent& event) {
    if (event.pointer != finger_) return;
    std::optional<Vec2> point = Get<Rect>()->ToLocalPoint(event.position);
    if (!point) return;
    Vec2 value = (*point - middle_) / reach;
    float length = glm::length(value);
    // With a reach of 110, a finger 220 units to the right gives (2, 0), cut to (1, 0). Shorter
    // pushes keep their length.
    Push(length > 1 ? value / length : value);
}

void TouchStick::OnPointerUp(const PointerEvent& event) {
    if (event.pointer != finger_) return;
    finger_ = -1;
    if (base) base->SetAnchoredPosition(home_);
    Push(Vec2(0));
}

void TouchStick::OnDisabled() {
    if (finger_ < 0) return;
    finger_ = -1;
    if (base) base->SetAnchoredPosition(home_);
    Push(Vec2(0));
}

void TouchLook::OnDrag(const PointerEvent& event) {
    Ref<Canvas> canvas = object()->GetInParents<Canvas>();
    // At a unit scale of 2, a drag of 30 pixels counts as 15 units.
    Input::ScreenMoved(control, event.delta / (canvas ? canvas->UnitScale() : 1));
}

}  // namespace engine
