/*
 * Shared maths for angles, easing and closest points, with timed calls, volume fades and a
 * component that removes its object. Waits and fades run as routines started on the owner passed
 * in, and the handle returned is that routine's. The easing functions keep no state: the caller
 * holds the velocity and hands it in again on the next call. DestroyAfter fixes its end on the
 * game clock once and compares against it on every update.
 */
#include "player/controller/GameUtils.h"

#include <glm/glm.hpp>

#include "engine/animation/Animator.h"
#include "engine/audio/AudioSource.h"
#include "engine/physics/RigidBody.h"

DESCRIBE(Gaitwork::Utils::DestroyAfter) {
    FIELDS(lifeTime);
}

namespace Gaitwork::Utils {

namespace {

Routine CallLater(float time, std::function<void()> callback) {
    co_await Seconds(time);
    callback();
}

// Elapsed time is counted before the volume is set, so the last step lands exactly on the target
// even when the frame runs past the end.
Routine FadeVolume(Ref<AudioSource> source, float volume, float time, std::function<void()> callback) {
    float start = source->volume, elapsed = 0;
    while (elapsed < time) {
        elapsed += Time::Delta();
        source->volume = start + (volume - start) * std::min(1.f, elapsed / time);
        co_await NextFrame();
    }
    if (callback) callback();
}

}  // namespace

// With limits -90 and 90, 725 gives 5, but 350 gives 90, as it isn't turned into -10 first.
float GameUtils::ClampAngle(float angle, float min, float max) {
    return std::clamp(std::fmod(angle, 360.f), min, max);
}

// Without a wait the callback runs before this returns, and the handle is empty.
RoutineHandle GameUtils::WaitAndCall(const Ref<Component>& owner, float time, std::function<void()> callback) {
    if (!owner || !callback) return {};
    if (time > 0) return owner->StartRoutine(CallLater(time, std::move(callback)));
    callback();
    return {};
}

RoutineHandle GameUtils::SmoothVolume(const Ref<Component>& owner, const Ref<AudioSource>& source, float volume,
                                      float time, std::function<void()> callback) {
    if (!owner) return {};
    return owner->StartRoutine(FadeVolume(source, volume, time, std::move(callback)));
}

bool GameUtils::HasParameter(const Ref<Animator>& animator, std::string_view name) {
    return animator && animator->Has(name);
}

bool GameUtils::IsZero(float value) {
    return std::abs(value) < 1e-10f;
}

bool GameUtils::IsZero(Vec3 value) {
    return glm::dot(value, value) < 1e-10f;
}

Vec3 GameUtils::GetVelocityAtPoint(const Ref<RigidBody>& body, Vec3 worldPoint) {
    Vec3 spin = body->AngularVelocity();
    float delta = Time::Delta();
    if (spin == Vec3(0) || delta <= 0) return body->Velocity();
    // Along the chord rather than the tangent: whoever is carried stays at the same distance from the middle.
    Vec3 arm = worldPoint - body->CenterOfMass();
    // The spin is in degrees per second: 90 over a frame of 0.02 s turns the arm by 1.8 degrees.
    // The zero check above keeps a missing axis out of here.
    Quat turn = glm::angleAxis(glm::radians(Length(spin)) * delta, Normalized(spin));
    return body->Velocity() + (turn * arm - arm) / delta;
}

float GameUtils::EaseInOut(float time, float duration) {
    return -0.5f * (std::cos(kPi * time / duration) - 1);
}

Vec3 GameUtils::GetClosestPointOnLine(Vec3 point, Vec3 lineStart, Vec3 lineEnd) {
    Vec3 along = Normalized(lineEnd - lineStart);
    float length = Length(lineEnd - lineStart);
    return lineStart + along * std::clamp(glm::dot(point - lineStart, along), 0.f, length);
}

Vec3 GameUtils::GetClosestPointOnRay(Vec3 point, Vec3 origin, Vec3 direction) {
    float square = glm::dot(direction, direction);
    if (square < 1e-30f) return origin;
    return origin + direction * (glm::dot(point - origin, direction) / square);
}

// From 0 to 10 at rest, with smoothTime 1 and delta 0.5: pull is 2, push -10 and left 0.368, which
// gives 2.64 and a velocity of 7.36.
float GameUtils::SmoothDamp(float from, float to, float& velocity, float smoothTime, float delta) {
    if (delta <= 0) return from;
    if (smoothTime < 1e-4f) return velocity = 0, to;
    // The exact motion of a critically damped spring: the same for one long frame as for several short ones.
    float pull = 2 / smoothTime, away = from - to, push = (velocity + pull * away) * delta, left = std::exp(-pull * delta);
    velocity = (velocity - pull * push) * left;
    float reached = to + (away + push) * left;
    if ((to - from) * (reached - to) > 0) return velocity = 0, to;  // never past the target
    return reached;
}

// Solves the spring relative to the moving target. At speed 5 and smoothTime 0.2 it settles 1
// behind; once there with the same velocity, away and push are 0 and the gap stays.
Vec3 GameUtils::Follow(Vec3 from, Vec3 before, Vec3 to, Vec3& velocity, float smoothTime, float delta) {
    if (delta <= 0) return from;
    if (smoothTime < 1e-4f) return velocity = Vec3(0), to;
    float pull = 2 / smoothTime, left = std::exp(-pull * delta);
    Vec3 speed = (to - before) / delta, lag = speed * smoothTime;  // how far it stays behind in the end
    Vec3 away = from - before + lag, push = velocity - speed + away * pull;
    velocity = speed + (push - (away + push * delta) * pull) * left;
    return to - lag + (away + push * delta) * left;
}

void DestroyAfter::OnStarted() {
    destroyTime = Time::Now() + lifeTime;
}

void DestroyAfter::OnUpdate() {
    if (destroyTime < Time::Now()) object()->Destroy();
}

}  // namespace Gaitwork::Utils
