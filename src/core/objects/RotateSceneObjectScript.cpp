#include "core/objects/RotateSceneObjectScript.h"

#include "engine/Tween.h"

DESCRIBE(RotateSceneObjectScript) {
    FIELDS(rotInPlaceDur);
    OPERATIONS(SetRotInPlaceDur, RotateInPlace);
}

void RotateSceneObjectScript::RotateFor(const Ref<Object>& trans, float dur) {
    Tween::Rotate(Ref<Object>(object()), trans->EulerAngles(), dur).Ease(Easing::InOutCubic);
}
