/*
 * Turns its object towards mainCam, which is filled from the main camera when nothing is set.
 */
#include "quests/LookAtCamScript.h"

#include "engine/render/Camera.h"

DESCRIBE(LookAtCamScript) { FIELDS(mainCam); }

void LookAtCamScript::UpdateLookAtPlayer() {
    if (!mainCam) {
        Ref<Camera> camera = Camera::Main();
        if (!camera) return;
        mainCam = camera->object();
    }
    object()->LookAt(mainCam->Position());
}
