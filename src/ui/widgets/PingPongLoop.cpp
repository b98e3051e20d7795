/*
 * Swings an object's local position, local scale or colour between two values, or brings it once
 * to a final one. Whatever the kind, the value travels as a Vec4 that Present reads and Apply
 * writes, so TweenTo needs only one blend. Each start cancels the running tween first.
 */
#include "ui/widgets/PingPongLoop.h"

DESCRIBE(PingPongLoop) {
    FIELDS(_animationType, _finalValueUsedType, _valueFromValueType, _valueFrom, _valueToValueType, _valueTo,
           _isValueToAddition, _valueFinal, _duration, _easingType, _loopTimes, onAnimateToFinalComplete);
    OPERATIONS(Animate, AnimateToFinal, StopLoop, SetValue, CancelAnimation);
}

void PingPongLoop::OnCreated() {
    // Taken once, so later additions and returns to the start refer to this value, wherever the
    // object is by then.
    if (_valueFromValueType == TweenAnimationValueTypeEnum::Object) _valueFrom = Present();
}

Vec4 PingPongLoop::Present() const {
    switch (_animationType) {
        case TweenAnimationTypeEnum::LocalMovement: return Vec4(object()->LocalPosition(), 0);
        case TweenAnimationTypeEnum::LocalScale: return Vec4(object()->LocalScale(), 0);
        default: break;
    }
    Ref<HasColor> look = Get<HasColor>();
    // Without anything coloured white stands in, and Apply does nothing.
    Color color = look ? look->GetColor() : Color{1, 1, 1, 1};
    return {color.r, color.g, color.b, color.a};
}

void PingPongLoop::Apply(Vec4 value) {
    if (_animationType == TweenAnimationTypeEnum::LocalMovement) {
        object()->SetLocalPosition(Vec3(value));
    } else if (_animationType == TweenAnimationTypeEnum::LocalScale) {
        object()->SetLocalScale(Vec3(value));
    } else if (Ref<HasColor> look = Get<HasColor>()) {
        look->SetColor({value.x, value.y, value.z, value.w});
    }
}

Vec4 PingPongLoop::EndValue() const {
    // An addition wins over _valueToValueType: a start of (1, 1, 1) plus (0.5, 0, 0) ends at (1.5,
    // 1, 1).
    if (_isValueToAddition) return _valueFrom + _valueTo;
    return _valueToValueType == TweenAnimationValueTypeEnum::Object ? Present() : _valueTo;
}

Tween PingPongLoop::TweenTo(Vec4 from, Vec4 to) {
    // The tween itself only runs a share from 0 to 1. From 2 to 6, a share of 0.25 applies 3.
    Tween tween = Tween::Value(object(), 0, 1, _duration, [self = Ref<PingPongLoop>(this), from, to](float share) {
        if (self) self->Apply(from + (to - from) * share);
    });
    tween.Ease(_easingType);
    _animationTween = tween.Id();
    return tween;
}

void PingPongLoop::Animate() {
    CancelAnimation();
    // Read before the start value is applied, or an end taken from the object would equal the
    // start.
    Vec4 end = EndValue();
    if (_valueFromValueType == TweenAnimationValueTypeEnum::CustomValue) Apply(_valueFrom);
    // Places and sizes swing from wherever the object stands, colours always from the start value.
    TweenTo(_animationType == TweenAnimationTypeEnum::Color ? _valueFrom : Present(), end).PingPong(_loopTimes);
}

void PingPongLoop::AnimateToFinal() {
    CancelAnimation();
    // Begins at the present value, so cutting into a loop causes no jump.
    TweenTo(Present(), _valueFinal).Then([self = Ref<PingPongLoop>(this)] {
        if (self) self->onAnimateToFinalComplete();
    });
}

void PingPongLoop::StopLoop() {
    // Cancelled first, or the running tween would overwrite the value set next.
    CancelAnimation();
    SetValue(_finalValueUsedType);
}

void PingPongLoop::SetValue(TweenAnimationValueUsedEnum valueTypeUsed) {
    switch (valueTypeUsed) {
        case TweenAnimationValueUsedEnum::ValueFrom: return Apply(_valueFrom);
        // If the end is taken from the object, this applies its present value and nothing moves.
        case TweenAnimationValueUsedEnum::ValueTo: return Apply(EndValue());
        case TweenAnimationValueUsedEnum::ValueFinal: return Apply(_valueFinal);
    }
}

void PingPongLoop::CancelAnimation() {
    Tween::Cancel(_animationTween);
    _animationTween = -1;
}
