#include "characters/LookAtCamScript.h"

#include "engine/render/Camera.h"
#include "engine/ui/Canvas.h"

DESCRIBE(LookAtCamScript) { FIELDS(mainCam, highest, inFront, fullSizeFrom); }

void LookAtCamScript::UpdateLookAtPlayer() {
    if (!mainCam) {
        Ref<Camera> camera = Camera::Main();
        if (!camera) return;
        mainCam = camera->object();
        if (Ref<Canvas> sign = Get<Canvas>()) sign->isTurned = true;
    }
    if (highest > 0) KeepInView();
    // Screens are read along their forward axis: away from the camera.
    object()->LookAt(2.f * object()->Position() - mainCam->Position());
}

void LookAtCamScript::KeepInView() {
    Ref<Camera> camera = mainCam->Get<Camera>();
    if (!camera) return;
    if (!place) {
        place = object()->LocalPosition();
        size = object()->LocalScale();
    }
    object()->SetLocalPosition(*place);
    const Vec3 eye = mainCam->Position(), ahead = mainCam->Forward();
    // What lies on this line through the eye is seen at the limit; whatever is above it comes down to it.
    const Vec2 picture = camera->PictureSize();
    const Vec3 limit = camera->ScreenToWorld({picture.x / 2, picture.y * highest}, 1) - eye;
    const Vec3 above = glm::cross(limit, mainCam->Right());
    Vec3 at = object()->Position();
    const float tooHigh = glm::dot(at - eye, above) / above.y;
    const bool comesDown = above.y > 0 && tooHigh > 0;
    if (comesDown) at.y -= tooHigh;
    const float away = glm::dot(at - eye, ahead);
    constexpr float kNearest = 0.3f;  // metres: nearer ones are seen from within, or lie behind the eye
    const float shownAt = comesDown ? std::max(away - inFront, kNearest) : away;
    if (away <= kNearest) return;
    if (comesDown) object()->SetPosition(eye + (at - eye) * (shownAt / away));
    object()->SetLocalScale(size * (shownAt / std::max(away, fullSizeFrom)));
}
