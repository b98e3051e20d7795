#include "engine/animation/AnimationSystem.h"

#include <algorithm>
#include <cmath>

#include "engine/Time.h"
#include "engine/animation/Aim.h"
#include "engine/animation/Animator.h"
#include "engine/render/Camera.h"

namespace engine {

REGISTER_SYSTEM(AnimationSystem, 20);

namespace {
constexpr float kNear = 8;       ///< metres within which everybody moves: shadows and reflections show them too
constexpr float kSmooth = 25;    ///< up to here every frame has its pose
constexpr float kFar = 90;       ///< from here on nobody can tell
}  // namespace

int AnimationSystem::PaceAt(Vec3 position) const {
    if (!hasEye_) return 1;
    Vec3 way = position - eye_;
    float distance = glm::length(way);
    if (distance < kNear) return 1;
    if (distance > kFar || glm::dot(way, look_) < widestCosine_ * distance) return 0;
    return distance < kSmooth ? 1 : distance < 2 * kSmooth ? 2 : 4;
}

void AnimationSystem::AfterUpdates() {
    Ref<Camera> camera = Camera::Main();
    hasEye_ = bool(camera);
    if (camera) {
        eye_ = camera->object()->Position();
        look_ = camera->object()->Forward();
        // Half the width of the picture, and some room for long arms and long shadows.
        float half = std::atan(std::tan(glm::radians(camera->fieldOfView / 2)) * camera->Aspect());
        widestCosine_ = std::cos(std::min(half + glm::radians(15.f), kPi));
    }
    posed_ = 0;
    // Events may add animators, which then begin with the next frame, and remove any.
    std::vector<Ref<Animator>> animators = animators_;
    for (const Ref<Animator>& animator : animators) {
        if (!animator || !animator->IsRunning()) continue;
        animator->Advance(animator->realTime ? Time::RealDelta() : Time::Delta());
    }
    for (const Ref<Animator>& animator : animators) {
        if (!animator || !animator->IsRunning()) continue;
        int pace = PaceAt(animator->object()->Position());
        if (pace == 0 || (pace > 1 && (Time::Frame() + animator->object()->Id()) % pace != 0)) {
            // What was waiting for its turn appears at once when the eye turns to it.
            if (animator->posedOnce_) {
                animator->shown_.clear();
                continue;
            }
        }
        animator->Pose();
        ++posed_;
    }
    for (const Ref<Aim>& aim : std::vector<Ref<Aim>>(aims_)) {
        if (aim && aim->IsRunning()) aim->Apply(Time::Delta());
    }
}

}  // namespace engine
