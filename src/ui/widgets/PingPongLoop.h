#pragma once

#include "engine/Looks.h"
#include "engine/Tween.h"
#include "engine/World.h"

using namespace engine;

ENUM(TweenAnimationTypeEnum, LocalMovement = 0, LocalScale = 1, Color = 2);
/// The value that the object has, or the one written in the component.
ENUM(TweenAnimationValueTypeEnum, Object = 0, CustomValue = 1);
ENUM(TweenAnimationValueUsedEnum, ValueFrom = 0, ValueTo = 1, ValueFinal = 2);

/// Swings its object's place, size or colour back and forth while it is enabled. Values are x, y, z, or
/// red, green, blue, alpha.
class PingPongLoop : public Component {
    COMPONENT(PingPongLoop, Component);

  public:
    TweenAnimationTypeEnum _animationType = TweenAnimationTypeEnum::LocalMovement;
    TweenAnimationValueUsedEnum _finalValueUsedType = TweenAnimationValueUsedEnum::ValueTo;  ///< after StopLoop
    TweenAnimationValueTypeEnum _valueFromValueType = TweenAnimationValueTypeEnum::Object;   ///< as it is at first
    Vec4 _valueFrom{0};
    TweenAnimationValueTypeEnum _valueToValueType = TweenAnimationValueTypeEnum::CustomValue;
    Vec4 _valueTo{0};
    bool _isValueToAddition = true;  ///< _valueTo is counted from the start value
    Vec4 _valueFinal{0};
    float _duration = 1;             ///< seconds of one swing
    Easing _easingType = Easing::OutSine;
    int _loopTimes = -1;             ///< swings, there and back counted apart; -1: for ever
    Event<> onAnimateToFinalComplete;

    void Animate();
    void AnimateToFinal();   ///< goes softly to _valueFinal and stays
    void StopLoop();         ///< stops at once, at the value that _finalValueUsedType names
    void SetValue(TweenAnimationValueUsedEnum valueTypeUsed);
    void CancelAnimation();

  protected:
    void OnCreated() override;
    void OnEnabled() override { Animate(); }
    void OnDisabled() override { CancelAnimation(); }

  private:
    Vec4 Present() const;
    void Apply(Vec4 value);
    Vec4 EndValue() const;
    Tween TweenTo(Vec4 from, Vec4 to);
    int _animationTween = -1;
};
