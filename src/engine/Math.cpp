/*
 * Turns Euler angles into quaternions and back, builds looking rotations, and gives small helpers
 * for stepping and blending. The conversions share one order, yaw * pitch * roll, so a change to
 * FromEuler has to be matched in ToEuler.
 */
#include "engine/Math.h"

#include <glm/ext/matrix_transform.hpp>
#include <glm/geometric.hpp>
#include <glm/gtc/matrix_transform.hpp>

#include <algorithm>
#include <cmath>

namespace engine {

Quat FromEuler(Vec3 degrees) {
    Vec3 r = glm::radians(degrees);
    return glm::angleAxis(r.y, kUp) * glm::angleAxis(r.x, kRight) * glm::angleAxis(r.z, kForward);
}

Vec3 ToEuler(const Quat& rotation) {
    // The matrix of yaw * pitch * roll, read back.
    glm::mat3 m = glm::mat3_cast(rotation);
    // Rounding can push the sine slightly past 1, where asin would give NaN.
    float sinPitch = std::clamp(-m[2][1], -1.f, 1.f);
    float pitch = std::asin(sinPitch), yaw, roll;
    // Near a pitch of 90 degrees the cosine of the pitch, a factor in both atan2 pairs, vanishes
    // and leaves them without meaning.
    if (std::abs(sinPitch) < 0.99999f) {
        yaw = std::atan2(m[2][0], m[2][2]);
        roll = std::atan2(m[0][1], m[1][1]);
    } else {  // looking straight up or down: all of the turn is told as yaw
        yaw = std::atan2(-m[0][2], m[0][0]);
        roll = 0;
    }
    Vec3 degrees = glm::degrees(Vec3{pitch, yaw, roll});
    for (int i = 0; i < 3; ++i) {
        if (degrees[i] < 0) degrees[i] += 360;
        // Snaps angles just under a full turn to zero: -0.00001 becomes 359.99999 and then 0.
        if (degrees[i] >= 360 - 1e-4f || degrees[i] < 1e-5f) degrees[i] = 0;
    }
    return degrees;
}

Quat LookRotation(Vec3 forward, Vec3 up) {
    if (glm::dot(forward, forward) < 1e-12f) return Quat(1, 0, 0, 0);
    Vec3 z = glm::normalize(forward);
    Vec3 x = glm::cross(up, z);
    // With `up` along the view the cross product vanishes. The substitute keeps right at +X both
    // straight up and straight down.
    if (glm::dot(x, x) < 1e-10f) x = glm::cross(std::abs(z.y) > 0.9f ? -kForward * (z.y > 0 ? 1.f : -1.f) : kUp, z);
    x = glm::normalize(x);
    return glm::normalize(glm::quat_cast(glm::mat3(x, glm::cross(z, x), z)));
}

float DeltaAngle(float from, float to) {
    // fmod keeps the sign: from 350 to 10 gives -340, which becomes 20 below.
    float delta = std::fmod(to - from, 360.f);
    if (delta > 180) delta -= 360;
    if (delta < -180) delta += 360;
    return delta;
}

float MoveTowards(float from, float to, float step) {
    return std::abs(to - from) <= step ? to : from + std::copysign(step, to - from);
}

Vec3 MoveTowards(Vec3 from, Vec3 to, float step) {
    Vec3 way = to - from;
    float length = glm::length(way);
    return length <= step || length == 0 ? to : from + way / length * step;
}

float Lerp(float from, float to, float share) { return from + (to - from) * std::clamp(share, 0.f, 1.f); }
Vec3 Lerp(Vec3 from, Vec3 to, float share) { return from + (to - from) * std::clamp(share, 0.f, 1.f); }
Color Lerp(Color from, Color to, float share) {
    return {Lerp(from.r, to.r, share), Lerp(from.g, to.g, share), Lerp(from.b, to.b, share), Lerp(from.a, to.a, share)};
}
float Length(Vec3 v) { return glm::length(v); }
float Distance(Vec3 a, Vec3 b) { return glm::distance(a, b); }
Vec3 Normalized(Vec3 v) {
    float length = glm::length(v);
    return length > 1e-6f ? v / length : Vec3(0);
}

}  // namespace engine
