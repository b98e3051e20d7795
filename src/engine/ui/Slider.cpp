/*
 * Turns pointer positions and key steps into a value between least and most, and shows it by
 * moving the anchors of two rectangles. Pressing and dragging go through Follow to SetValue, and
 * OnStep goes there directly. SetValue leaves rounding, clamping and Show to SetValueQuietly, then
 * raises onChanged if the value differs. Writing to the public fields alone moves nothing on the
 * screen.
 */
#include "engine/ui/Slider.h"

#include <algorithm>
#include <cmath>
#include <glm/common.hpp>

namespace engine {

DESCRIBE(Slider) {
    FIELDS(least, most, value, wholeNumbers, step, direction, filled, handle, onChanged);
    OPERATIONS(SetValue, SetValueQuietly);
}

float Slider::Share() const {
    return most > least ? std::clamp((value - least) / (most - least), 0.f, 1.f) : 0;
}

void Slider::SetValueQuietly(float newValue) {
    // Clamping comes after rounding, so the range wins: with least 0.5, a whole-number 0.2 rounds
    // to 0 and ends at 0.5. The inner max keeps the bounds in order, which std::clamp requires,
    // when most lies below least.
    value = std::clamp(wholeNumbers ? std::round(newValue) : newValue, least, std::max(least, most));
    Show();
}

void Slider::SetValue(float newValue) {
    float before = value;
    SetValueQuietly(newValue);
    if (value != before) onChanged.Raise(value);
}

void Slider::SetRange(float newLeast, float newMost) {
    least = newLeast;
    most = newMost;
    SetValueQuietly(value);
}

void Slider::Show() {
    const int axis = direction == SliderDirection::ToTop || direction == SliderDirection::ToBottom;
    const bool fromEnd = direction == SliderDirection::ToLeft || direction == SliderDirection::ToBottom;
    // Anchors count from the left and bottom. A share of 0.3 towards the left puts the handle at
    // 0.7 and the filled part from 0.7 to 1.
    const float share = fromEnd ? 1 - Share() : Share();
    if (Rect* part = filled.Get()) {
        Vec2 min = part->AnchorMin(), max = part->AnchorMax();
        min[axis] = fromEnd ? share : 0;
        max[axis] = fromEnd ? 1 : share;
        part->SetAnchors(min, max);
    }
    if (Rect* knob = handle.Get()) {
        Vec2 min = knob->AnchorMin(), max = knob->AnchorMax();
        min[axis] = max[axis] = share;
        knob->SetAnchors(min, max);
    }
}

void Slider::Follow(const PointerEvent& event) {
    if (!IsInteractable()) return;
    // The way that the handle itself can go, else the whole rectangle.
    Ref<Rect> way = handle ? handle->ParentRect() : Get<Rect>();
    if (!way) return;
    std::optional<Vec2> point = way->ToLocalPoint(event.position);
    if (!point) return;
    Vec2 share = (*point - way->LocalMin()) / glm::max(way->Size(), Vec2(1e-3f));
    float reached = direction == SliderDirection::ToRight  ? share.x
                    : direction == SliderDirection::ToLeft ? 1 - share.x
                    : direction == SliderDirection::ToTop  ? share.y
                                                           : 1 - share.y;
    SetValue(least + std::clamp(reached, 0.f, 1.f) * (most - least));
}

void Slider::OnPointerDown(const PointerEvent& event) {
    Control::OnPointerDown(event);
    Follow(event);
}

void Slider::OnDrag(const PointerEvent& event) {
    Follow(event);
}

bool Slider::OnStep(Vec2 way) {
    const bool isUpright = direction == SliderDirection::ToTop || direction == SliderDirection::ToBottom;
    float along = isUpright ? way.y : way.x;
    if (along == 0) return false;
    if (direction == SliderDirection::ToLeft || direction == SliderDirection::ToBottom) along = -along;
    float by = step > 0 ? step : (most - least) / 10;
    // With whole numbers a step below 1 could be rounded away: a range of 0 to 3 gives 0.3, which
    // becomes 1.
    if (wholeNumbers) by = std::max(std::round(by), 1.f);
    SetValue(value + along * by);
    return true;
}

}  // namespace engine
