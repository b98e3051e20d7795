// Vectors, rotations and colours. Up is +Y, forward +Z, right +X; angles are degrees.
#pragma once

#include <glm/fwd.hpp>
#include <glm/mat4x4.hpp>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <glm/vec4.hpp>
#include <glm/ext/quaternion_float.hpp>
#include <glm/gtc/quaternion.hpp>

namespace engine {

using Vec2 = glm::vec2;
using Vec3 = glm::vec3;
using Vec4 = glm::vec4;
using Mat4 = glm::mat4;
using Quat = glm::quat;

/// Linear position in the palette: red, green, blue and alpha from 0 to 1. In files "#rrggbb" or "#rrggbbaa".
struct Color {
    float r = 1, g = 1, b = 1, a = 1;
    bool operator==(const Color&) const = default;
};

inline constexpr Vec3 kUp{0, 1, 0};
inline constexpr Vec3 kForward{0, 0, 1};
inline constexpr Vec3 kRight{1, 0, 0};
inline constexpr float kPi = 3.14159265358979f;

/// Rotation from Euler angles in degrees, applied roll (z), then pitch (x), then yaw (y).
Quat FromEuler(Vec3 degrees);
/// The Euler angles of a rotation, each in 0..360.
Vec3 ToEuler(const Quat& rotation);
/// The rotation that looks along `forward` with `up` upwards; identity for a zero vector.
Quat LookRotation(Vec3 forward, Vec3 up = kUp);
/// The shortest way from one angle to another in degrees, in -180..180.
float DeltaAngle(float from, float to);
/// Steps towards a target by at most `step`, never past it.
float MoveTowards(float from, float to, float step);
Vec3 MoveTowards(Vec3 from, Vec3 to, float step);
float Lerp(float from, float to, float share);  ///< share is clamped to 0..1
Vec3 Lerp(Vec3 from, Vec3 to, float share);
Color Lerp(Color from, Color to, float share);
float Length(Vec3 v);
float Distance(Vec3 a, Vec3 b);
Vec3 Normalized(Vec3 v);  ///< zero for a vector too short to have a direction

}  // namespace engine
