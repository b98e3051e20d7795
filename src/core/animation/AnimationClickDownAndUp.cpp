/*
 * Plays a button's scale or other feedback from pointer events, using up to three presets handed
 * to TweenAnimationController. Two flags, held and hovered, decide which preset fits when a press
 * and a hover overlap. Each animation cancels what runs on the target, so the latest event wins.
 * ShrinkAndGrow and ShrinkAndGrowOnHover overwrite the presets with standard ones.
 */
#include "core/animation/AnimationClickDownAndUp.h"

#include "core/animation/TweenAnimationController.h"

DESCRIBE(AnimationClickDownAndUp) {
    FIELDS(_button, _targetSceneObject, AnimOnPointerDown, AnimOnPointerUp, _useAnimOnHover, AnimOnPointerEnter);
    OPERATIONS(ShrinkAndGrow, ShrinkAndGrowOnHover);
}

void AnimationClickDownAndUp::OnCreated() {
    if (!_button) _button = Get<Button>();
    if (!_targetSceneObject) _targetSceneObject = object()->Find("Button Icon");
}

Ref<Object> AnimationClickDownAndUp::TargetSceneObject() {
    if (!_targetSceneObject) _targetSceneObject = Ref<Object>(object());
    return _targetSceneObject;
}

void AnimationClickDownAndUp::OnPointerDown(const PointerEvent& event) {
    if (IsOff()) return;
    _isHeld = true;
    if (!event.rightButton) TweenAnimationController::Animate(TargetSceneObject(), AnimOnPointerDown, true);
}

void AnimationClickDownAndUp::OnPointerUp(const PointerEvent& event) {
    if (IsOff()) return;
    // Must be cleared before OnPointerEnter is called below, which animates only while nothing is
    // held.
    _isHeld = false;
    if (_useAnimOnHover && _isHovered) {
        // Released while still pointed at: back to the hover look, not to the resting one.
        OnPointerEnter(event);
    } else if (!event.rightButton) {
        TweenAnimationController::Animate(TargetSceneObject(), AnimOnPointerUp, true);
    }
}

void AnimationClickDownAndUp::OnPointerEnter(const PointerEvent&) {
    if (IsOff() || !_useAnimOnHover) return;
    _isHovered = true;
    if (!_isHeld) TweenAnimationController::Animate(TargetSceneObject(), AnimOnPointerEnter, true);
}

void AnimationClickDownAndUp::OnPointerExit(const PointerEvent&) {
    if (IsOff() || !_useAnimOnHover) return;
    _isHovered = false;
    // While held, the pressed look stays. The release then finds _isHovered false and plays
    // AnimOnPointerUp.
    if (!_isHeld) TweenAnimationController::Animate(TargetSceneObject(), AnimOnPointerUp, true);
}

// The start is left at ValueUsed::Object, so the tween sets out from the present scale and a quick
// tap doesn't make the button jump.
static TweenAnimationData ScaleTo(float size) {
    TweenAnimationData preset;
    preset.AnimationTypeEnum = AnimationType::Scale;
    preset.ValueToUsedEnum = ValueUsed::Custom;
    preset.ValueTo = Vec3(size);
    preset.Duration = 0.1f;
    preset.Easing = Easing::OutSine;
    preset.IgnoreTimeScale = true;
    return preset;
}

void AnimationClickDownAndUp::ShrinkAndGrow() {
    AnimOnPointerDown = ScaleTo(0.75f);
    AnimOnPointerUp = ScaleTo(1);
    _useAnimOnHover = false;
}

void AnimationClickDownAndUp::ShrinkAndGrowOnHover() {
    // Comes first, because it turns _useAnimOnHover off.
    ShrinkAndGrow();
    AnimOnPointerEnter = ScaleTo(1.15f);
    _useAnimOnHover = true;
}
