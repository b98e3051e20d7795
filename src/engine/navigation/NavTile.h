// One square of walkable ground, made from the shapes that reach into it. The same shapes always give the
// same bytes, so that tiles can be made in any order, on any thread, and kept for later.
#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "engine/Space.h"

namespace engine {

/// Names a tile's content: the same key, the same tile.
struct NavTileKey {
    uint64_t a = 0, b = 0;
    bool operator==(const NavTileKey&) const = default;
};

/// Something that decides where one can walk: an upright prism, or loose triangles.
struct NavShape {
    enum class Role : uint8_t {
        Ground,  ///< can be stood on where it is flat enough, and is in the way elsewhere
        Hole,    ///< nobody walks inside
        Zone,    ///< the ground inside is of another kind
    };
    Role role = Role::Ground;
    uint8_t area = 0;  ///< of a zone
    Vec3 low{0}, high{0};
    /// The prism's convex outline seen from above, between low.y and high.y; none for triangles.
    std::vector<Vec2> outline;
    /// Three corners each; both sides count.
    std::vector<Vec3> triangles;

    static NavShape Prism(std::vector<Vec2> outline, float bottom, float top);
    /// The prism round some points.
    static NavShape Around(const std::vector<Vec3>& points);
    static NavShape Triangles(std::vector<Vec3> triangles);
    /// A box in any position; `turn` is its rotation.
    static NavShape Box(Vec3 center, Vec3 size, const Quat& turn);
    static NavShape Cylinder(Vec3 center, float radius, float height);
    NavTileKey Key() const;
    bool Reaches(const Bounds& bounds) const;
    /// The triangles that reach into a box.
    NavShape Inside(const Bounds& bounds) const;
};

std::vector<Vec3> BoxCorners(Vec3 center, Vec3 size, const Quat& turn);

struct NavTileInput {
    int x = 0, z = 0;
    float bottom = 0, top = 0;  ///< no ground outside these heights
    std::vector<const NavShape*> shapes;

    /// Sorts the shapes, so that the order they came in says nothing, and names the content.
    NavTileKey Settle();
};

namespace nav {
inline constexpr float kCell = 0.125f;  ///< metres, across
inline constexpr float kCellHeight = 0.1f;
inline constexpr int kTileCells = 64;
inline constexpr float kTileSize = kCell * kTileCells;
inline constexpr float kBodyRadius = 0.25f;  ///< how near to a wall an agent's middle comes
inline constexpr float kBodyHeight = 1.7f;
inline constexpr float kClimb = 0.35f;  ///< steps up to this height are walked up
inline constexpr float kSlope = 45;     ///< degrees
}  // namespace nav

/// Everything that can matter for a tile is in here.
Bounds NavTileReach(int x, int z, float bottom, float top);

/// The tile's data for the mesh; empty where nobody can walk.
using NavTileData = std::shared_ptr<const std::vector<unsigned char>>;
NavTileData BuildNavTile(const NavTileInput& input);

}  // namespace engine
