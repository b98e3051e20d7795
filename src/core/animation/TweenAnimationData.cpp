/*
 * Lists the fields of an animation preset for the engine's type description.
 */
#include "core/animation/TweenAnimationData.h"

DESCRIBE(TweenAnimationData) {
    FIELDS(AnimationTypeEnum, ValueFromUsedEnum, ValueFrom, ValueToUsedEnum, IsAddValueFrom, ValueTo,
           ChangeBackToOrigValue, StartDelay, Duration, IgnoreTimeScale, Easing);
}
