/*
 * Cancels by object, so tweens that other components started on it end too.
 */
#include "core/animation/CancelTweenOnDestroy.h"

#include "engine/Tween.h"

DESCRIBE(CancelTweenOnDestroy) {}

void CancelTweenOnDestroy::OnDestroyed() {
    engine::Tween::CancelAll(engine::Ref<engine::Object>(object()));
}
