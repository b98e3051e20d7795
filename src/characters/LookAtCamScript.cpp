#include "characters/LookAtCamScript.h"

#include "engine/render/Camera.h"

DESCRIBE(LookAtCamScript) { FIELDS(mainCam, highest); }

void LookAtCamScript::UpdateLookAtPlayer() {
    if (!mainCam) {
        Ref<Camera> camera = Camera::Main();
        if (!camera) return;
        mainCam = camera->object();
    }
    if (highest > 0) KeepInView();
    // Screens are read along their forward axis: away from the camera.
    object()->LookAt(2.f * object()->Position() - mainCam->Position());
}

void LookAtCamScript::KeepInView() {
    Ref<Camera> camera = mainCam->Get<Camera>();
    if (!camera) return;
    if (!place) place = object()->LocalPosition();
    object()->SetLocalPosition(*place);
    const Vec3 seen = camera->WorldToScreen(object()->Position());
    const float limit = camera->PictureSize().y * highest;
    constexpr float kInFront = 0.45f;  // metres: a head may be where it comes down to
    if (seen.z <= kInFront * 2 || seen.y <= limit) return;
    object()->SetPosition(camera->ScreenToWorld({seen.x, limit}, seen.z - kInFront));
}
