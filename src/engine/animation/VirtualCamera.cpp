/*
 * Keeps a camera object behind what it follows and turned to what it looks at. While enabled it is
 * listed with the CameraSystem and carries a rising activation number that tells which came last.
 * Move covers part of the remaining way each time, except for the first call after enabling, which
 * jumps there.
 */
#include "engine/animation/VirtualCamera.h"

#include <algorithm>
#include <cmath>

#include "engine/World.h"
#include "engine/animation/CameraSystem.h"

namespace engine {

DESCRIBE(HandheldMotion) { FIELDS(angle, position, frequency); }
DESCRIBE(VirtualCamera) {
    FIELDS(priority, fieldOfView, nearClip, farClip, follow, offset, followLag, lookAt, lookLag, handheld);
}

void VirtualCamera::OnEnabled() {
    CameraSystem& system = World::Current().Get<CameraSystem>();
    system.cameras_.push_back(this);
    activation_ = ++system.activations_;
    fresh_ = true;
}

void VirtualCamera::OnDisabled() { std::erase(World::Current().Get<CameraSystem>().cameras_, Ref<VirtualCamera>(this)); }

void VirtualCamera::Move(float seconds) {
    // The share depends on the time passed, not the frame rate: a lag of 0.5 and a step of 0.1
    // give 1 - e^-0.2, about 18 percent, and two steps of 0.05 come to the same.
    auto share = [&](float lag) { return fresh_ || lag <= 0 ? 1.f : 1 - std::exp(-seconds / lag); };
    if (follow) {
        Vec3 goal = follow->ToWorld(offset);
        object()->SetPosition(glm::mix(object()->Position(), goal, share(followLag)));
    }
    if (lookAt) {
        Vec3 way = lookAt->Position() - object()->Position();
        // Closer than a millimetre there is no usable direction, so the old rotation stays. The
        // position was moved first because the direction starts from it.
        if (glm::dot(way, way) > 1e-6f) {
            object()->SetRotation(glm::slerp(object()->Rotation(), LookRotation(way), share(lookLag)));
        }
    }
    fresh_ = false;
}

}  // namespace engine
