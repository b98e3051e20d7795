#include "characters/LookAtCamScript.h"

#include "engine/render/Camera.h"

DESCRIBE(LookAtCamScript) { FIELDS(mainCam); }

void LookAtCamScript::UpdateLookAtPlayer() {
    if (!mainCam) {
        Ref<Camera> camera = Camera::Main();
        if (!camera) return;
        mainCam = camera->object();
    }
    // Screens are read along their forward axis: away from the camera.
    object()->LookAt(2.f * object()->Position() - mainCam->Position());
}
