/*
 * Recomputes the viewport from the picture's proportions on every update.
 */
#include "player/photo/CameraCrop.h"

#include "engine/render/Camera.h"

DESCRIBE(CameraCrop) {
    FIELDS(targetAspect);
    OPERATIONS(UpdateCrop);
}

void CameraCrop::OnStarted() {
    whole = Get<Camera>()->viewport;
    UpdateCrop();
}

void CameraCrop::UpdateCrop() {
    Ref<Camera> camera = Get<Camera>();
    Vec2 size = camera->PictureSize();
    float share = (size.x / size.y) / (targetAspect.x / targetAspect.y);
    // A 4:3 picture with a 16:9 target gives 0.75: three quarters of the height, with bars of
    // 0.125.
    camera->viewport = share < 1 ? Vec4(0, (1 - share) / 2, 1, share) : whole;
}
