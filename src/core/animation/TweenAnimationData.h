// A movement, turn, change of size or fade as a designer sets it: played by TweenAnimationController.
#pragma once

#include "engine/Asset.h"
#include "engine/Tween.h"

ENUM(AnimationType, None = 0, LocalMovement = 1, LocalRotate = 2, Scale = 3, Alpha = 4);
/// Object: the value that the object has. Custom: the one written in the preset.
ENUM(ValueUsed, Object = 0, Custom = 1);

struct TweenAnimationData {
    RECORD(TweenAnimationData);
    AnimationType AnimationTypeEnum = AnimationType::None;
    ValueUsed ValueFromUsedEnum = ValueUsed::Object;  ///< Custom: the object jumps to ValueFrom when played
    engine::Vec3 ValueFrom{0};                        ///< alpha is in x, here and below
    ValueUsed ValueToUsedEnum = ValueUsed::Object;
    bool IsAddValueFrom = false;                      ///< the target is added to the object's present value
    engine::Vec3 ValueTo{0};
    bool ChangeBackToOrigValue = false;               ///< 0.1 s after the end
    float StartDelay = 0;                             ///< seconds
    float Duration = 0;                               ///< seconds
    bool IgnoreTimeScale = false;                     ///< goes on while the game is paused
    engine::Easing Easing = engine::Easing::Linear;
};
