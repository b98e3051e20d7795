/*
 * Turns the listed parts of a character towards a target, on top of the pose that the animators
 * have just set. An enabled Aim stands in the list of the AnimationSystem, which calls Apply after
 * posing. Apply takes back its own last turn, fades and smooths the direction, then turns the
 * parts in order, so that one hanging below another only makes up what is left.
 */
#include "engine/animation/Aim.h"

#include <algorithm>
#include <cmath>

#include "engine/World.h"
#include "engine/animation/AnimationSystem.h"

namespace engine {

DESCRIBE(AimPart) { FIELDS(part, weight, limit); }
DESCRIBE(Aim) {
    FIELDS(target, parts, weight, smoothing);
    OPERATIONS(SetTarget, SetWeight);
}

namespace {
/// Sideways and upward angle of a direction, in degrees.
Vec2 AnglesOf(Vec3 direction) {
    return glm::degrees(Vec2(std::atan2(direction.x, direction.z),
                             std::atan2(direction.y, std::hypot(direction.x, direction.z))));
}
Quat RotationOf(Vec2 angles) { return FromEuler({-angles.y, angles.x, 0}); }
}  // namespace

void Aim::OnEnabled() { World::Current().Get<AnimationSystem>().aims_.push_back(this); }

void Aim::OnDisabled() {
    std::erase(World::Current().Get<AnimationSystem>().aims_, Ref<Aim>(this));
    shown_ = 0;
}

void Aim::Apply(float seconds) {
    // The all-zero `written` of a new Turn equals no real rotation, so the first pass restores
    // nothing.
    if (turns_.size() != parts.size()) turns_.assign(parts.size(), Turn());
    float wanted = target ? std::clamp(weight, 0.f, 1.f) : 0;
    // A target that vanished is let go of gently.
    shown_ = target ? wanted : MoveTowards(shown_, 0, seconds * 4);
    for (size_t i = 0; i < parts.size(); ++i) {
        // Where no clip has written since, the rotation is still the turned one.
        Object* part = parts[i].part.Get();
        if (part && part->LocalRotation() == turns_[i].written) part->SetLocalRotation(turns_[i].before);
        if (part) turns_[i].before = turns_[i].written = part->LocalRotation();
    }
    if (shown_ <= 0) {
        // Zero stands for "no direction yet": the next look starts straight at its target instead
        // of sweeping over from the old one.
        direction_ = Vec3(0);
        return;
    }
    const Object* body = object();
    if (target) {
        const Object* eye = body;
        for (const AimPart& part : parts) eye = part.part ? part.part.Get() : eye;
        Vec3 to = Normalized(body->DirectionToLocal(target->Position() - eye->Position()));
        if (direction_ == Vec3(0)) direction_ = to;
        // The share depends on the time passed, not on the frame rate: after `smoothing` seconds
        // about 63% of the way is done.
        float share = smoothing > 0 ? 1 - std::exp(-seconds / smoothing) : 1;
        Vec3 next = Normalized(direction_ + (to - direction_) * share);
        if (next != Vec3(0)) direction_ = next;
    }
    Vec2 goal = AnglesOf(direction_);
    Quat frame = body->Rotation();
    for (size_t i = 0; i < parts.size(); ++i) {
        Object* part = parts[i].part.Get();
        if (!part) continue;
        Vec2 limit = parts[i].limit;
        Vec2 allowed = glm::clamp(goal, -limit, limit);
        Vec2 now = AnglesOf(body->DirectionToLocal(part->Forward()));
        Vec2 way(DeltaAngle(now.x, allowed.x), allowed.y - now.y);
        // With a goal of 80, a limit of 60, weight 0.5 and shown_ 1, a part facing 0 turns to 30.
        Vec2 turned = now + way * std::clamp(parts[i].weight, 0.f, 1.f) * shown_;
        // Undoes the present angles and applies the new ones within the body's frame, so the part
        // keeps its own tilt.
        Quat turn = frame * RotationOf(turned) * glm::inverse(RotationOf(now)) * glm::inverse(frame);
        part->SetRotation(turn * part->Rotation());
        turns_[i].written = part->LocalRotation();
    }
}

}  // namespace engine
