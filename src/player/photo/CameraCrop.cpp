#include "player/photo/CameraCrop.h"

#include "engine/render/Camera.h"

DESCRIBE(CameraCrop) {
    FIELDS(targetAspect);
    OPERATIONS(UpdateCrop);
}

void CameraCrop::UpdateCrop() {
    Ref<Camera> camera = Get<Camera>();
    Vec2 size = camera->PictureSize();
    float share = (size.x / size.y) / (targetAspect.x / targetAspect.y);
    if (std::abs(share - 1) < 1e-6f) {
        camera->viewport = {0, 0, 1, 1};
    } else if (share < 1) {
        camera->viewport = {0, (1 - share) / 2, 1, share};
    }
}
