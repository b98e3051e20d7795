// Exact distances, casts and overlaps of convex shapes. For the physics folder only.
//
// Contact solving leaves gaps and sinks by fractions of a millimetre, and casts that start in contact are
// daily business: a character's feet rest on the ground. What lies within kTouch counts as touching, which is
// neither inside nor apart.
#pragma once

#include <optional>
#include <span>
#include <vector>

#include <glm/vec3.hpp>
#include <glm/vec4.hpp>

namespace engine {

using Vec3d = glm::dvec3;

inline constexpr double kTouch = 0.001;  ///< metres

/// The hull of a few points, thickened by a radius: a sphere is one point, a capsule two.
struct Convex {
    std::span<const Vec3d> points;
    double radius = 0;
    /// The eight corners of a box, whose index has a bit for each side: 1 for x, 2 for y, 4 for z.
    bool box = false;
};

struct Gap {
    double distance;  ///< between the surfaces; below 0 when they overlap by less than their radii
    bool deep;        ///< the hulls of the points themselves overlap: distance and the rest say nothing
    Vec3d normal;     ///< from b towards a
    Vec3d onA, onB;   ///< nearest points of the surfaces
};
Gap GapBetween(const Convex& a, const Convex& b);

/// True when they overlap by more than a touch.
bool Overlap(const Convex& a, const Convex& b);

struct Impact {
    double distance;
    Vec3d point, normal;
    bool inside = false;  ///< it started in there
};
/// Moves a along a direction of length 1 until it meets b.
std::optional<Impact> Sweep(const Convex& a, const Vec3d& direction, double reach, const Convex& b);

/// A ray against the space behind all planes (x, y, z: normal outwards; w: distance from the origin).
std::optional<Impact> CastAtPlanes(const Vec3d& from, const Vec3d& direction, double reach,
                                   std::span<const glm::dvec4> planes);
/// A ray against the front of a triangle.
std::optional<Impact> CastAtTriangle(const Vec3d& from, const Vec3d& direction, double reach, const Vec3d* corners);

}  // namespace engine
