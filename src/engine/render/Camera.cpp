/*
 * Turns an object's place and a few lens settings into matrices, and converts between pixels and
 * the world. Enabled cameras stand in a shared list, which Main searches; Render draws without
 * looking there. The conversions both ways share the picture size, viewport and aspect, so a
 * change to one must be matched in the others.
 */
#include "engine/render/Camera.h"

#include <glm/ext/matrix_clip_space.hpp>
#include <glm/geometric.hpp>
#include <glm/matrix.hpp>
#include <glm/trigonometric.hpp>

#include "engine/World.h"
#include "engine/render/Display.h"
#include "engine/render/Renderer.h"
#include "engine/render/Shown.h"
#include "engine/render/Texture.h"

namespace engine {

DESCRIBE(Camera) {
    FIELDS(fieldOfView, orthographic, orthographicSize, nearClip, farClip, sees, order, clear, clearColor, viewport,
           shadows, ownLight);
    OPERATIONS(Render);
}

void Camera::OnEnabled() { Shown::Add(Shown::Get().cameras, this); }
void Camera::OnDisabled() { Shown::Remove(Shown::Get().cameras, this); }

void Camera::Render() { World::Current().Get<Renderer>().Draw(*this); }

Ref<Camera> Camera::Main() {
    Camera* best = nullptr;
    // A tagged camera wins at once; among equal orders the first in the list stays.
    for (Camera* camera : Shown::Get().cameras) {
        if (!camera->IsAlive() || camera->target_) continue;
        if (camera->object()->tag == "MainCamera") return camera;
        if (!best || camera->order > best->order) best = camera;
    }
    return best;
}

Vec2 Camera::PictureSize() const {
    if (target_) return {target_->Width(), target_->Height()};
    if (Display* display = Display::Current()) return {display->Width(), display->Height()};
    return {1280, 720};
}

float Camera::Aspect() const {
    Vec2 size = PictureSize() * Vec2(viewport.z, viewport.w);
    // A picture without area counts as square, which avoids a division by zero.
    return size.x > 0 && size.y > 0 ? size.x / size.y : 1;
}

Mat4 Camera::View() const {
    // For a unit quaternion the conjugate is the inverse. The object's scale plays no part.
    Mat4 turn = glm::mat4_cast(glm::conjugate(object()->Rotation()));
    Vec3 position = object()->Position();
    turn[3] = Vec4(-Vec3(turn * Vec4(position, 0)), 1);
    return turn;
}

Mat4 Camera::Projection() const {
    // Keeps far beyond near, whatever the fields say; equal planes would divide by zero.
    float near = std::max(nearClip, 0.001f), far = std::max(farClip, near + 0.01f);
    if (orthographic) {
        float high = std::max(orthographicSize, 0.001f), wide = high * Aspect();
        return glm::orthoLH_NO(-wide, wide, -high, high, near, far);
    }
    return glm::perspectiveLH_NO(glm::radians(std::clamp(fieldOfView, 1.f, 179.f)), Aspect(), near, far);
}

Vec3 Camera::ScreenToWorld(Vec2 point, float distance) const {
    Ray ray = ScreenToRay(point);
    // The distance is measured along the forward axis, not the ray: at 60 degrees off the axis, 10
    // ahead means 20 along the ray.
    float ahead = orthographic ? 1 : glm::dot(ray.direction, object()->Forward());
    return ray.At(distance / ahead);
}

Ray Camera::ScreenToRay(Vec2 point) const {
    Vec2 size = PictureSize();
    // From pixels to -1..1 within the viewport: with the right half of 1280 pixels, x = 960 gives
    // 0.75, then 0.25, then 0.5, then 0, the middle.
    Vec2 at = (point / size - Vec2(viewport)) / Vec2(viewport.z, viewport.w) * 2.f - 1.f;
    float high = orthographic ? orthographicSize : std::tan(glm::radians(fieldOfView) / 2);
    Vec3 side = object()->Right() * (at.x * high * Aspect()) + object()->Up() * (at.y * high);
    if (orthographic) return {object()->Position() + side, object()->Forward()};
    return {object()->Position(), glm::normalize(object()->Forward() + side)};
}

Vec3 Camera::WorldToScreen(Vec3 point) const {
    Vec4 eye = View() * Vec4(point, 1), clip = Projection() * eye;
    // Behind the camera there is no picture; the mirrored place still tells left from right.
    float w = orthographic ? 1 : std::max(std::abs(clip.w), 1e-5f);
    Vec2 at = (Vec2(clip) / w * 0.5f + 0.5f) * Vec2(viewport.z, viewport.w) + Vec2(viewport);
    // The depth keeps its sign, so callers can tell points behind the camera.
    return Vec3(at * PictureSize(), eye.z);
}

}  // namespace engine
