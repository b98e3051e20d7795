/*
 * Turns the solid shapes around one tile into Detour data that paths can be searched on, and
 * describes such shapes as prisms or loose triangles. The shapes go into a grid of height cells,
 * which is filtered, cut by holes, shrunk by the body's radius and marked with zones; its outlines
 * become polygons whose corners are finally put down onto the real ground. Settle() sorts an
 * input's shapes and returns a key of their contents, by which equal inputs can be recognised
 * without building them. Nothing is kept between calls: a build depends on its input alone.
 */
#include "engine/navigation/NavTile.h"

#include <recastnavigation/DetourNavMesh.h>
#include <recastnavigation/DetourNavMeshBuilder.h>
#include <recastnavigation/Recast.h>

#include <algorithm>
#include <cmath>
#include <functional>
#include <string>

namespace engine {

using namespace nav;

namespace {

// Rounded up, so that the ground shrinks by no less than the body's radius: 2.2 cells become 3,
// while 2 stay 2.
constexpr int kBodyCells = int(kBodyRadius / kCell + 0.999f);
/// Cells around the tile that are looked at so that neighbours fit together.
constexpr int kBorder = kBodyCells + 3;
constexpr int kClimbCells = int(kClimb / kCellHeight + 0.001f);
constexpr int kHeightCells = int(kBodyHeight / kCellHeight + 0.999f);
constexpr unsigned char kOrdinary = 63;  ///< ground of kind 0 while building, where 0 means none

// Recast's objects must go back through its own free functions. With the function as a template
// argument, unique_ptr sees to that on each early return of BuildNavTile().
template <class T, void (*Free)(T*)>
struct Freer {
    void operator()(T* thing) const { Free(thing); }
};
template <class T, void (*Free)(T*)>
using Owned = std::unique_ptr<T, Freer<T, Free>>;

/// A convex outline as half-planes: inside where all are <= 0.
struct Planes {
    std::vector<Vec3> sides;  ///< outward normal and offset

    /// Thin outlines are widened so that no wall slips between the cells.
    Planes(const std::vector<Vec2>& outline, float least) {
        // Twice the signed area. Its sign tells which way round the outline runs, so that the
        // normals point outward for either order.
        float area = 0;
        for (size_t i = 0; i < outline.size(); ++i) {
            Vec2 a = outline[i], b = outline[(i + 1) % outline.size()];
            area += a.x * b.y - b.x * a.y;
        }
        float side = area < 0 ? -1.f : 1.f;
        for (size_t i = 0; i < outline.size(); ++i) {
            Vec2 a = outline[i], b = outline[(i + 1) % outline.size()], way = b - a;
            float length = std::sqrt(way.x * way.x + way.y * way.y);
            // Repeated points make an edge without direction, and dividing by its length would
            // spoil the normal.
            if (length < 1e-5f) continue;
            Vec2 normal = Vec2(way.y, -way.x) * (side / length);
            float offset = normal.x * a.x + normal.y * a.y;
            // How far the outline reaches inward from this side. If that is less than `least`, the
            // side moves out by half of what is missing, and in a strip the opposite side does the
            // same: 0.1 deep with 0.3 wanted adds 0.1 on both.
            float depth = 0;
            for (Vec2 point : outline)
                depth = std::max(depth, offset - (normal.x * point.x + normal.y * point.y));
            offset += std::max(0.f, (least - depth) / 2);
            sides.push_back({normal.x, normal.y, offset});
        }
    }
    // An outline of one point has no sides and contains nothing. One of two points is a strip
    // without ends, which only the caller's bounds cut off.
    bool Has(float x, float z) const {
        for (const Vec3& side : sides) {
            if (side.x * x + side.y * z > side.z + 1e-4f) return false;
        }
        return !sides.empty();
    }
};

// The cells under a shape's bounds, both ends included. They are clamped to the square grid, so
// that loops over them stay inside its arrays.
struct CellRange {
    int x0, x1, z0, z1;
    CellRange(const NavShape& shape, const float* corner, int width, float margin) {
        auto cell = [&](float at, float from) {
            return std::clamp(int(std::floor((at - from) / kCell)), 0, width - 1);
        };
        x0 = cell(shape.low.x - margin, corner[0]);
        x1 = cell(shape.high.x + margin, corner[0]);
        z0 = cell(shape.low.z - margin, corner[2]);
        z1 = cell(shape.high.z + margin, corner[2]);
    }
};

/// Fills the columns of a solid prism: its inside is no place to stand, however large it is.
void AddPrism(rcContext& context, const NavShape& shape, float top, rcHeightfield& field) {
    // 1.42 cells is just over a cell's diagonal, so a thin wall covers cell centres at whatever
    // angle it stands.
    Planes planes(shape.outline, kCell * 1.42f);
    CellRange range(shape, field.bmin, field.width, kCell);
    float low = (shape.low.y - field.bmin[1]) / kCellHeight,
          high = (shape.high.y - field.bmin[1]) / kCellHeight;
    if (high < 0 || shape.low.y > field.bmax[1]) return;
    // The hundredth of a cell absorbs rounding: a bottom at 2.995 starts at 3 and a top at 5.004
    // ends at 5. At least one cell is filled, so even a flat prism leaves a span.
    int from = std::clamp(int(std::floor(low + 0.01f)), 0, RC_SPAN_MAX_HEIGHT - 1);
    int to = std::clamp(int(std::ceil(high - 0.01f)), from + 1, RC_SPAN_MAX_HEIGHT);
    // What rises above `top` still blocks the way, but its upper side is no ground.
    unsigned char area = shape.high.y <= top ? kOrdinary : RC_NULL_AREA;
    for (int z = range.z0; z <= range.z1; ++z) {
        for (int x = range.x0; x <= range.x1; ++x) {
            float atX = field.bmin[0] + (float(x) + 0.5f) * kCell,
                  atZ = field.bmin[2] + (float(z) + 0.5f) * kCell;
            if (!planes.Has(atX, atZ)) continue;
            // Overlapping spans merge; if their tops differ by at most kClimbCells, the result is
            // walkable when either was.
            rcAddSpan(&context, field, x, z, (unsigned short)from, (unsigned short)to, area, kClimbCells);
        }
    }
}

// Draws only the surfaces, so a closed mesh stays hollow, unlike a prism. Triangles that are too
// steep or too high go in as well, as obstacles.
void AddTriangles(rcContext& context, const NavShape& shape, float top, rcHeightfield& field) {
    const float steepest = std::cos(kSlope * kPi / 180);
    for (size_t i = 0; i + 2 < shape.triangles.size(); i += 3) {
        const Vec3 &a = shape.triangles[i], &b = shape.triangles[i + 1], &c = shape.triangles[i + 2];
        if (std::max({a.x, b.x, c.x}) < field.bmin[0] || std::min({a.x, b.x, c.x}) > field.bmax[0] ||
            std::max({a.z, b.z, c.z}) < field.bmin[2] || std::min({a.z, b.z, c.z}) > field.bmax[2]) {
            continue;
        }
        Vec3 normal = glm::cross(b - a, c - a);
        float length = std::sqrt(glm::dot(normal, normal));
        // The absolute value makes the winding irrelevant. For a limit of 45 degrees, the vertical
        // part must be at least 0.707 of the normal. A triangle without area has no normal and
        // counts as steep.
        bool flat = length > 0 && std::abs(normal.y) / length >= steepest && std::max({a.y, b.y, c.y}) <= top;
        rcRasterizeTriangle(&context, &a.x, &b.x, &c.x, flat ? kOrdinary : RC_NULL_AREA, field, kClimbCells);
    }
}

/// Marks the ground inside a prism as another kind, or as none.
void Mark(const NavShape& shape, unsigned char area, rcCompactHeightfield& field) {
    Planes planes(shape.outline, kCell * 1.42f);
    CellRange range(shape, field.bmin, field.width, kCell);
    // Things stand a little above or below the ground they stand on.
    int low = int(std::floor((shape.low.y - kClimb - field.bmin[1]) / kCellHeight));
    int high = int(std::ceil((shape.high.y - field.bmin[1]) / kCellHeight));
    for (int z = range.z0; z <= range.z1; ++z) {
        for (int x = range.x0; x <= range.x1; ++x) {
            float atX = field.bmin[0] + (float(x) + 0.5f) * kCell,
                  atZ = field.bmin[2] + (float(z) + 0.5f) * kCell;
            if (!planes.Has(atX, atZ)) continue;
            const rcCompactCell& cell = field.cells[x + z * field.width];
            for (unsigned i = cell.index, end = i + cell.count; i < end; ++i) {
                // What is no ground stays so, which keeps a zone from opening walls or holes
                // again. Where zones overlap, the later one in the input wins.
                if (field.areas[i] != RC_NULL_AREA && field.spans[i].y >= low && field.spans[i].y <= high) {
                    field.areas[i] = area;
                }
            }
        }
    }
}

/// The height of the real ground at a point, nearest to `guess`, which is off by up to a few cells.
float GroundHeight(const NavTileInput& input, float x, float z, float guess) {
    // Only heights closer than this are accepted, so that the floor of another storey isn't picked
    // up, and each hit narrows it further. Without a hit the guess itself comes back.
    float best = guess, nearest = kClimb + kCellHeight;
    auto offer = [&](float height) {
        if (std::abs(height - guess) < nearest) nearest = std::abs(height - guess), best = height;
    };
    for (const NavShape* shape : input.shapes) {
        if (shape->role != NavShape::Role::Ground || x < shape->low.x - kCell || x > shape->high.x + kCell ||
            z < shape->low.z - kCell || z > shape->high.z + kCell) {
            continue;
        }
        if (!shape->outline.empty()) {
            // Comparing heights first saves building the half-planes of a prism that cannot win.
            if (std::abs(shape->high.y - guess) < nearest && Planes(shape->outline, kCell).Has(x, z))
                offer(shape->high.y);
            continue;
        }
        for (size_t i = 0; i + 2 < shape->triangles.size(); i += 3) {
            const Vec3 &a = shape->triangles[i], &b = shape->triangles[i + 1], &c = shape->triangles[i + 2];
            // Twice the signed area seen from above. Near zero the triangle stands upright and has
            // no single height at a point.
            float whole = (b.z - c.z) * (a.x - c.x) + (c.x - b.x) * (a.z - c.z);
            if (std::abs(whole) < 1e-9f) continue;
            // u, v and 1 - u - v are the weights of a, b and c. With a (0, 0, 0), b (2, 2, 0), c
            // (0, 0, 2) and the point x = 1, z = 0.5 they are 0.25, 0.5 and 0.25, which gives a
            // height of 1.
            float u = ((b.z - c.z) * (x - c.x) + (c.x - b.x) * (z - c.z)) / whole;
            float v = ((c.z - a.z) * (x - c.x) + (a.x - c.x) * (z - c.z)) / whole;
            // The slack keeps a point on the edge between two triangles from being missed by both.
            if (u >= -1e-3f && v >= -1e-3f && u + v <= 1.001f) offer(u * a.y + v * b.y + (1 - u - v) * c.y);
        }
    }
    return best;
}

/// The mesh is made of cells and floats above the ground: its corners are put down onto it.
void PutOntoGround(const NavTileInput& input, unsigned char* data) {
    auto* header = reinterpret_cast<dtMeshHeader*>(data);
    auto padded = [](size_t size) { return (size + 3) & ~size_t(3); };
    // The steps must follow Detour's own layout: header, corners, polygons, links, detail meshes,
    // detail corners, each padded to 4 bytes. With another order, the loops below would overwrite
    // the wrong data.
    size_t at = padded(sizeof(dtMeshHeader));
    auto* vertices = reinterpret_cast<float*>(data + at);
    at += padded(sizeof(float) * 3 * size_t(header->vertCount)) +
          padded(sizeof(dtPoly) * size_t(header->polyCount)) +
          padded(sizeof(dtLink) * size_t(header->maxLinkCount)) +
          padded(sizeof(dtPolyDetail) * size_t(header->detailMeshCount));
    auto* details = reinterpret_cast<float*>(data + at);
    for (int i = 0; i < header->vertCount; ++i) {
        float* v = vertices + i * 3;
        // Corners float, so the guess is lowered first. Where no ground is near enough, the corner
        // merely drops by this half cell.
        v[1] = GroundHeight(input, v[0], v[2], v[1] - kCellHeight / 2);
    }
    // Detour stores the extra points of the detail meshes apart from the polygons' corners, so
    // they need a pass of their own.
    for (int i = 0; i < header->detailVertCount; ++i) {
        float* v = details + i * 3;
        v[1] = GroundHeight(input, v[0], v[2], v[1] - kCellHeight);
    }
}

}  // namespace

// A point's y is the world's z here. The outline must hold at least one point, since the bounds
// start from it.
NavShape NavShape::Prism(std::vector<Vec2> outline, float bottom, float top) {
    NavShape shape;
    shape.low = {outline[0].x, bottom, outline[0].y};
    shape.high = {outline[0].x, top, outline[0].y};
    for (Vec2 point : outline) {
        shape.low = {std::min(shape.low.x, point.x), bottom, std::min(shape.low.z, point.y)};
        shape.high = {std::max(shape.high.x, point.x), top, std::max(shape.high.z, point.y)};
    }
    shape.outline = std::move(outline);
    return shape;
}

// Takes the convex hull of the points as seen from above and stretches it from the lowest to the
// highest. There must be at least one point.
NavShape NavShape::Around(const std::vector<Vec3>& points) {
    std::vector<Vec2> flat, outline;
    float bottom = points[0].y, top = points[0].y;
    for (const Vec3& point : points) {
        flat.push_back({point.x, point.z});
        bottom = std::min(bottom, point.y);
        top = std::max(top, point.y);
    }
    // The chains below work only on points sorted by x, then z.
    std::sort(flat.begin(), flat.end(),
              [](Vec2 a, Vec2 b) { return a.x < b.x || (a.x == b.x && a.y < b.y); });
    // One chain of outermost points on the way there, another on the way back.
    for (int chain = 0; chain < 2; ++chain) {
        size_t first = outline.size();
        for (Vec2 point : flat) {
            while (outline.size() >= first + 2) {
                Vec2 a = outline[outline.size() - 2], b = outline.back();
                // b stays only if the outline turns left there. From (0, 0) over (1, 0) to (2, 0)
                // the product is 0, so the middle point goes; duplicates go the same way.
                if ((b.x - a.x) * (point.y - a.y) - (b.y - a.y) * (point.x - a.x) > 1e-6f) break;
                outline.pop_back();
            }
            outline.push_back(point);
        }
        // The end of one chain is the start of the other and would be listed twice.
        outline.pop_back();
        std::reverse(flat.begin(), flat.end());
    }
    // A single point has been pushed and popped by both chains, yet Prism() reads outline[0].
    if (outline.empty()) outline.push_back(flat[0]);
    return Prism(std::move(outline), bottom, top);
}

// Leaves the outline empty, by which BuildNavTile() and GroundHeight() tell triangles from a
// prism.
NavShape NavShape::Triangles(std::vector<Vec3> triangles) {
    NavShape shape;
    if (!triangles.empty()) shape.low = shape.high = triangles[0];
    for (const Vec3& point : triangles) {
        shape.low = glm::min(shape.low, point);
        shape.high = glm::max(shape.high, point);
    }
    shape.triangles = std::move(triangles);
    return shape;
}

// The three low bits of i choose the side on x, y and z: 5 is +x, -y, +z.
std::vector<Vec3> BoxCorners(Vec3 center, Vec3 size, const Quat& turn) {
    std::vector<Vec3> corners;
    for (int i = 0; i < 8; ++i) {
        corners.push_back(
            center + turn * (size * Vec3(i & 1 ? 0.5f : -0.5f, i & 2 ? 0.5f : -0.5f, i & 4 ? 0.5f : -0.5f)));
    }
    return corners;
}

// Makes a solid prism if one of the box's axes stands upright, and otherwise the twelve triangles
// of its faces.
NavShape NavShape::Box(Vec3 center, Vec3 size, const Quat& turn) {
    Vec3 half = glm::abs(size) / 2.f;
    Vec3 axes[3] = {turn * Vec3(half.x, 0, 0), turn * Vec3(0, half.y, 0), turn * Vec3(0, 0, half.z)};
    for (int up = 0; up < 3; ++up) {
        // Axis `up` is upright when the other two rise less than 1 cm over their half length, so a
        // box lying on its side qualifies too.
        if (std::abs(axes[(up + 1) % 3].y) < 0.01f && std::abs(axes[(up + 2) % 3].y) < 0.01f) {
            return Around(BoxCorners(center, size, turn));
        }
    }
    std::vector<Vec3> triangles;
    for (int axis = 0; axis < 3; ++axis) {
        for (float side : {-1.f, 1.f}) {
            // Reversing b together with the side makes opposite faces both wind outward.
            Vec3 middle = center + axes[axis] * side, a = axes[(axis + 1) % 3],
                 b = axes[(axis + 2) % 3] * side;
            for (Vec3 point : {middle - a - b, middle + a - b, middle + a + b, middle - a - b, middle + a + b,
                               middle - a + b}) {
                triangles.push_back(point);
            }
        }
    }
    return Triangles(std::move(triangles));
}

// The twelve corners lie on the circle, so halfway along a side the outline is only 0.966 of the
// radius from the centre. `center` is the middle of the height, not the foot.
NavShape NavShape::Cylinder(Vec3 center, float radius, float height) {
    std::vector<Vec2> outline;
    constexpr int kSides = 12;
    for (int i = 0; i < kSides; ++i) {
        float angle = float(i) * 2 * kPi / kSides;
        outline.push_back({center.x + radius * std::cos(angle), center.z + radius * std::sin(angle)});
    }
    return Prism(std::move(outline), center.y - height / 2, center.y + height / 2);
}

// Hashes raw bytes. The heights are added because outline points lack them, and the outline's size
// separates its points from those of triangles. std::hash promises equal results only within one
// run of the program, so keys aren't for storing.
NavTileKey NavShape::Key() const {
    std::string text;
    auto add = [&](const auto& value) { text.append(reinterpret_cast<const char*>(&value), sizeof value); };
    add(role), add(area), add(low.y), add(high.y), add(outline.size());
    for (Vec2 point : outline) add(point);
    for (const Vec3& point : triangles) add(point);
    NavTileKey key;
    key.a = std::hash<std::string>()(text);
    text += '+';
    // A second hash over a longer text, so that a clash in `a` alone doesn't make different shapes
    // look equal.
    key.b = std::hash<std::string>()(text);
    return key;
}

// Bounds that merely touch count as reaching.
bool NavShape::Reaches(const Bounds& bounds) const {
    return low.x <= bounds.high.x && high.x >= bounds.low.x && low.y <= bounds.high.y &&
           high.y >= bounds.low.y && low.z <= bounds.high.z && high.z >= bounds.low.z;
}

// Keeps whole triangles whose bounds touch, without clipping them. The result is a new shape with
// default role and area; a prism has no triangles and yields an empty one.
NavShape NavShape::Inside(const Bounds& bounds) const {
    std::vector<Vec3> some;
    for (size_t i = 0; i + 2 < triangles.size(); i += 3) {
        const Vec3 &a = triangles[i], &b = triangles[i + 1], &c = triangles[i + 2];
        Vec3 least = glm::min(glm::min(a, b), c), most = glm::max(glm::max(a, b), c);
        if (least.x <= bounds.high.x && most.x >= bounds.low.x && least.y <= bounds.high.y &&
            most.y >= bounds.low.y && least.z <= bounds.high.z && most.z >= bounds.low.z) {
            some.insert(some.end(), {a, b, c});
        }
    }
    return Triangles(std::move(some));
}

// Sorting by content makes the key independent of the order in which the shapes were collected.
NavTileKey NavTileInput::Settle() {
    std::vector<std::pair<NavTileKey, const NavShape*>> keyed;
    for (const NavShape* shape : shapes) keyed.push_back({shape->Key(), shape});
    std::sort(keyed.begin(), keyed.end(), [](const auto& one, const auto& other) {
        return std::pair(one.first.a, one.first.b) < std::pair(other.first.a, other.first.b);
    });
    std::string text;
    auto add = [&](const auto& value) { text.append(reinterpret_cast<const char*>(&value), sizeof value); };
    add(x), add(z), add(bottom), add(top);
    for (size_t i = 0; i < keyed.size(); ++i) {
        // The sorted order is written back, so that overlapping zones are also marked in the same
        // order each time.
        shapes[i] = keyed[i].second;
        add(keyed[i].first);
    }
    NavTileKey key;
    key.a = std::hash<std::string>()(text);
    text += '+';
    key.b = std::hash<std::string>()(text);
    return key;
}

// Neighbouring tiles overlap by the border on either side. A body's height is added above `top`,
// so that ceilings over the highest ground are seen.
Bounds NavTileReach(int x, int z, float bottom, float top) {
    constexpr float kMargin = kBorder * kCell;
    return {{float(x) * kTileSize - kMargin, bottom, float(z) * kTileSize - kMargin},
            {float(x + 1) * kTileSize + kMargin, top + kBodyHeight, float(z + 1) * kTileSize + kMargin}};
}

// Where nothing can be walked on, the data returned is empty, not null.
NavTileData BuildNavTile(const NavTileInput& input) {
    auto result = std::make_shared<std::vector<unsigned char>>();
    rcContext context(false);
    // Has to match the width of NavTileReach(), which includes the border as well.
    constexpr int kWidth = kTileCells + 2 * kBorder;
    Bounds reach = NavTileReach(input.x, input.z, input.bottom, input.top);

    Owned<rcHeightfield, rcFreeHeightField> solid(rcAllocHeightfield());
    rcCreateHeightfield(&context, *solid, kWidth, kWidth, &reach.low.x, &reach.high.x, kCell, kCellHeight);
    for (const NavShape* shape : input.shapes) {
        if (shape->role != NavShape::Role::Ground) continue;
        if (shape->outline.empty()) {
            AddTriangles(context, *shape, input.top, *solid);
        } else {
            AddPrism(context, *shape, input.top, *solid);
        }
    }
    // The order matters: the first filter makes low steps walkable again, then the others take
    // away ledges and places without headroom.
    rcFilterLowHangingWalkableObstacles(&context, kClimbCells, *solid);
    rcFilterLedgeSpans(&context, kHeightCells, kClimbCells, *solid);
    rcFilterWalkableLowHeightSpans(&context, kHeightCells, *solid);

    Owned<rcCompactHeightfield, rcFreeCompactHeightfield> field(rcAllocCompactHeightfield());
    if (!rcBuildCompactHeightfield(&context, kHeightCells, kClimbCells, *solid, *field) || !field->spanCount)
        return result;
    solid.reset();
    // Holes are cut before the erosion, so that bodies keep their radius away from them too. Zones
    // follow after it and keep their outline.
    for (const NavShape* shape : input.shapes) {
        if (shape->role == NavShape::Role::Hole) Mark(*shape, RC_NULL_AREA, *field);
    }
    rcErodeWalkableArea(&context, kBodyCells, *field);
    for (const NavShape* shape : input.shapes) {
        if (shape->role == NavShape::Role::Zone) Mark(*shape, shape->area, *field);
    }

    // Islands of less than a third of a square metre are left out: nobody gets there.
    rcBuildDistanceField(&context, *field);
    // The border only shapes the edges and yields no polygons of its own. Regions under 200 cells
    // are merged into neighbours where possible.
    rcBuildRegions(&context, *field, kBorder, 20, 200);
    Owned<rcContourSet, rcFreeContourSet> contours(rcAllocContourSet());
    // Outlines may stray 1.1 cells from the cells' edges; the 0 leaves long edges unsplit.
    rcBuildContours(&context, *field, 1.1f, 0, *contours);
    if (!contours->nconts) return result;
    Owned<rcPolyMesh, rcFreePolyMesh> mesh(rcAllocPolyMesh());
    if (!rcBuildPolyMesh(&context, *contours, DT_VERTS_PER_POLYGON, *mesh) || !mesh->npolys) return result;
    Owned<rcPolyMeshDetail, rcFreePolyMeshDetail> detail(rcAllocPolyMeshDetail());
    // Samples heights about every metre and adds points where the polygon would be off by more
    // than 0.12.
    rcBuildPolyMeshDetail(&context, *mesh, *field, 1, 0.12f, *detail);

    for (int i = 0; i < mesh->npolys; ++i) {
        // Must come before the shift, which 63 would overflow. Each kind then has its own bit of
        // 16: kind 0 gives 1, kind 3 gives 8.
        if (mesh->areas[i] == kOrdinary) mesh->areas[i] = 0;
        mesh->flags[i] = (unsigned short)(1u << mesh->areas[i]);
    }
    dtNavMeshCreateParams params{};
    params.verts = mesh->verts;
    params.vertCount = mesh->nverts;
    params.polys = mesh->polys;
    params.polyAreas = mesh->areas;
    params.polyFlags = mesh->flags;
    params.polyCount = mesh->npolys;
    params.nvp = mesh->nvp;
    params.detailMeshes = detail->meshes;
    params.detailVerts = detail->verts;
    params.detailVertsCount = detail->nverts;
    params.detailTris = detail->tris;
    params.detailTriCount = detail->ntris;
    params.walkableHeight = kBodyHeight;
    params.walkableRadius = kBodyRadius;
    params.walkableClimb = kClimb;
    params.tileX = input.x;
    params.tileY = input.z;
    // Recast has already taken the border off these bounds, so `reach` would be too wide here.
    rcVcopy(params.bmin, mesh->bmin);
    rcVcopy(params.bmax, mesh->bmax);
    params.cs = kCell;
    params.ch = kCellHeight;
    params.buildBvTree = true;
    unsigned char* data = nullptr;
    int size = 0;
    if (!dtCreateNavMeshData(&params, &data, &size)) return result;
    PutOntoGround(input, data);
    // Copied, because Detour's buffer has to be released with dtFree().
    result->assign(data, data + size);
    dtFree(data);
    return result;
}

}  // namespace engine
