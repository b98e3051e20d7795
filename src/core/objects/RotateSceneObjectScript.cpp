/*
 * Tweens its object's rotation to angles read once, at the call, so later turns of the target
 * aren't followed.
 */
#include "core/objects/RotateSceneObjectScript.h"

#include "engine/Tween.h"

DESCRIBE(RotateSceneObjectScript) {
    FIELDS(rotInPlaceDur);
    OPERATIONS(SetRotInPlaceDur, RotateInPlace);
}

void RotateSceneObjectScript::RotateInPlace(Ref<Object> trans) {
    Tween::Rotate(Ref<Object>(object()), trans->EulerAngles(), rotInPlaceDur).Ease(Easing::InOutCubic);
}
