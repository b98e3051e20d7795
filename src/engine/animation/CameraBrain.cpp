/*
 * Picks the virtual camera whose turn it is and moves the real camera to its view.
 * CameraSystem::EndFrame drives it all: it moves the virtual cameras first, then lets each brain
 * Apply, and last ages the shakes. Apply calls Choose, which starts a blend when the choice
 * changes, and then mixes from the view shown at that moment to the present view of the chosen
 * camera. Shakes are shared by all brains through the system and are laid on top, outside the
 * blended view.
 */
#include "engine/animation/CameraBrain.h"

#include <algorithm>
#include <cmath>

#include "engine/Time.h"
#include "engine/World.h"
#include "engine/animation/CameraSystem.h"
#include "engine/render/Camera.h"

namespace engine {

REGISTER_SYSTEM(CameraSystem, 10);

DESCRIBE(CameraBlend) { FIELDS(seconds, easing); }
DESCRIBE(CameraBlends) { FIELDS(blends); }
DESCRIBE(CameraBrain) { FIELDS(blends, defaultBlend, realTime, onCameraChanged); }

namespace {
/// Wanders smoothly between -1 and 1; each channel its own way.
float Wander(double time, int channel) {
    float phase = float(channel) * 17.31f;
    // The two waves weigh 0.6 and 0.4, so the sum stays within 1. The time is wrapped while still
    // a double, because a large float would advance in coarse steps.
    return (std::sin(float(std::fmod(time, 1000 * kPi)) * 2 * kPi + phase) * 0.6f +
            std::sin(float(std::fmod(time, 1000 * kPi)) * 3.7f * kPi + phase * 2.3f) * 0.4f);
}
}  // namespace

void CameraBrain::OnEnabled() {
    World::Current().Get<CameraSystem>().brains_.push_back(this);
    // The next camera chosen is cut to, as the view kept from before is out of date.
    fresh_ = true;
}

void CameraBrain::OnDisabled() { std::erase(World::Current().Get<CameraSystem>().brains_, Ref<CameraBrain>(this)); }

void CameraBrain::Shake(Vec3 point, float strength, float radius, float seconds) {
    // Apply divides by both.
    if (seconds <= 0 || radius <= 0) return;
    World::Current().Get<CameraSystem>().shakings_.push_back({point, strength, radius, seconds, 0});
}

// The highest priority wins; among equals the camera with the higher activation_ does, so of two
// with priority 10 an activation of 3 beats 2.
void CameraBrain::Choose() {
    VirtualCamera* best = nullptr;
    for (const Ref<VirtualCamera>& ref : World::Current().Get<CameraSystem>().cameras_) {
        VirtualCamera* camera = ref.Get();
        if (!camera) continue;
        if (!best || camera->priority > best->priority ||
            (camera->priority == best->priority && camera->activation_ > best->activation_)) {
            best = camera;
        }
    }
    if (best == current_.Get()) return;
    // A current camera that was destroyed still counts, so its end leads to a blend and not to a
    // cut.
    bool hadOne = bool(current_) || current_.WasDestroyed();
    current_ = best;
    if (!best) return;
    blend_ = defaultBlend;
    if (blends) {
        auto named = blends->blends.find(best->object()->name);
        if (named != blends->blends.end()) blend_ = named->second;
    }
    // Overrides the length but keeps the easing, and holds for one change only.
    if (nextBlend_ >= 0) blend_.seconds = nextBlend_;
    nextBlend_ = -1;
    // The last shown view may itself be halfway through a blend; starting from it keeps an
    // interrupted blend from jumping.
    from_ = shown_;
    blendShare_ = fresh_ || !hadOne || blend_.seconds <= 0 ? 1.f : 0.f;
    onCameraChanged();
}

// Adds the handheld motion in the camera's own axes, with separate channels for each axis so that
// they don't move in step.
CameraBrain::View CameraBrain::Look(const VirtualCamera& camera) const {
    View view{camera.object()->Position(), camera.object()->Rotation(), camera.fieldOfView, camera.nearClip, camera.farClip};
    const HandheldMotion& hand = camera.handheld;
    if (hand.angle != 0 || hand.position != 0) {
        double time = (realTime ? Time::RealNow() : Time::Now()) * hand.frequency;
        Vec3 turn(Wander(time, 0), Wander(time, 1), Wander(time, 2) * 0.5f);
        Vec3 step(Wander(time, 3), Wander(time, 4), Wander(time, 5));
        view.position += view.rotation * (step * hand.position);
        view.rotation = view.rotation * FromEuler(turn * hand.angle);
    }
    return view;
}

void CameraBrain::Apply(float seconds) {
    Choose();
    // Handlers of onCameraChanged have just run and may have ended this brain or its camera.
    if (!IsAlive() || !current_) return;
    View goal = Look(*current_);
    // The length is above 0 here, since Choose sets the share to 1 otherwise. With 0.25 seconds, a
    // frame of 0.05 adds 0.2.
    if (blendShare_ < 1) blendShare_ = std::min(1.f, blendShare_ + seconds / blend_.seconds);
    float share = blendShare_ < 1 ? Ease(blend_.easing, blendShare_) : 1;
    shown_ = goal;
    if (share < 1) {
        shown_.position = glm::mix(from_.position, goal.position, share);
        shown_.rotation = glm::slerp(from_.rotation, goal.rotation, share);
        shown_.fieldOfView = glm::mix(from_.fieldOfView, goal.fieldOfView, share);
        // The clip planes are not mixed: the wider range of both views holds until the blend is
        // over.
        shown_.nearClip = std::min(from_.nearClip, goal.nearClip);
        shown_.farClip = std::max(from_.farClip, goal.farClip);
    }
    fresh_ = false;
    // The shake goes into copies. In shown_ it would become the start of the next blend.
    Vec3 position = shown_.position;
    Quat rotation = shown_.rotation;
    for (const auto& shaking : World::Current().Get<CameraSystem>().shakings_) {
        float near = 1 - Distance(shaking.point, position) / shaking.radius, left = 1 - shaking.age / shaking.seconds;
        if (near <= 0 || left <= 0) continue;
        // Fades in a straight line with distance but with the square of the time left: strength 1
        // at half the radius and half the time gives 0.5 * 0.25 = 0.125.
        float strength = shaking.strength * near * left * left;
        double time = shaking.age * 7.0;
        position += rotation * (Vec3(Wander(time, 6), Wander(time, 7), 0) * strength);
        rotation = rotation * FromEuler(Vec3(Wander(time, 8), Wander(time, 9), Wander(time, 10)) * (strength * 12));
    }
    object()->SetPose(position, rotation);
    if (Ref<Camera> camera = object()->Get<Camera>()) {
        camera->fieldOfView = shown_.fieldOfView;
        camera->nearClip = shown_.nearClip;
        camera->farClip = shown_.farClip;
    }
}

void CameraSystem::EndFrame() {
    float seconds = Time::RealDelta();
    // Goes through a copy, so that cameras may come and go in the system's list during the loop;
    // the same holds for the brains below.
    for (const Ref<VirtualCamera>& camera : std::vector<Ref<VirtualCamera>>(cameras_)) {
        if (camera) camera->Move(seconds);
    }
    for (const Ref<CameraBrain>& brain : std::vector<Ref<CameraBrain>>(brains_)) {
        if (brain) brain->Apply(brain->realTime ? seconds : Time::Delta());
    }
    // Comes after the brains, so they see a new shake at age 0. Shakes age by Time::Delta even for
    // a brain that blends in real time.
    for (Shaking& shaking : shakings_) shaking.age += Time::Delta();
    std::erase_if(shakings_, [](const Shaking& shaking) { return shaking.age >= shaking.seconds; });
}

}  // namespace engine
