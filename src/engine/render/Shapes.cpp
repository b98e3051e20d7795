/*
 * Turns the description of one model part into positions, normals, texture coordinates and
 * indices, centred on the origin. Flat surfaces go through one polygon routine that gives each its
 * own corners, so edges stay hard; balls, capsules and rings go through a shared grid that shades
 * smoothly unless the part is faceted. The number of sides follows from the width in metres and
 * the level of coarseness. Choosing it may also record a widening factor, which is applied to all
 * positions at the very end, so the shape routines work with unwidened sizes.
 */
#include "engine/render/Shapes.h"

#include <algorithm>
#include <cmath>

#include <glm/geometric.hpp>

namespace engine {

namespace {

// Works for one part and one mesh. It keeps references to both, so they must outlive it, and
// expects an empty mesh, since the final widening touches whatever positions are in it.
class Maker {
  public:
    Maker(const ModelPart& part, int coarse, ShapeMesh& out)
        : part_(part), coarse_(coarse), out_(out), size_(part.size), half_(part.size * 0.5f) {}

    void Make() {
        switch (part_.shape) {
            // A bevel is built only for straight boxes at full detail; a tapered or coarse one
            // falls back to six plain faces.
            case Shape::Box: part_.bevel > 0 && part_.taper == 1 && !coarse_ ? BeveledBox() : Box(); break;
            case Shape::Cylinder: Cylinder(part_.taper); break;
            case Shape::Cone: Cylinder(0); break;
            case Shape::Sphere: Round(-1, 1); break;
            case Shape::Dome: Round(0, 1); break;
            case Shape::Capsule: Capsule(); break;
            case Shape::Wedge: Wedge(); break;
            case Shape::Gable: Roof(half_.x); break;
            // Taking half the depth off each end lets the ends slope as steeply as the long sides:
            // 8 m by 4 m gives a ridge from -2 to 2. A roof no longer than it is deep gets 0 and
            // becomes a pyramid.
            case Shape::Hip: Roof(std::max(half_.x - half_.z, 0.f)); break;
            case Shape::Torus: Torus(); break;
            case Shape::Tube: Tube(); break;
            case Shape::Arch: Arch(); break;
            case Shape::Plane:
                Face({{-half_.x, 0, -half_.z}, {-half_.x, 0, half_.z}, {half_.x, 0, half_.z}, {half_.x, 0, -half_.z}});
                break;
        }
        const bool isBall = part_.shape == Shape::Sphere || part_.shape == Shape::Dome;
        // Only Sides changes the factor, and only for coarse meshes. Height is left alone except
        // for balls, which would otherwise look squashed.
        if (wider_ > 1) {
            for (Vec3& position : out_.positions) position *= Vec3(wider_, isBall ? wider_ : 1, wider_);
        }
    }

  private:
    /// A flat polygon whose corners go round clockwise seen from outside. The texture lies once over its
    /// rectangle, upright, or repeats by the metre.
    void Face(const std::vector<Vec3>& corners) {
        Vec3 normal{0};
        // The cross products of the fan add up to a normal on the side from which the corners run
        // anticlockwise: (0,0,0), (1,0,0), (1,1,0) gives +z. Summing them all keeps it right when
        // some corners coincide.
        for (size_t i = 1; i + 1 < corners.size(); ++i) {
            normal += glm::cross(corners[i] - corners[0], corners[i + 1] - corners[0]);
        }
        float length = glm::length(normal);
        // A polygon without area has no direction to normalize and is dropped. Callers rely on
        // this, for instance for the top of a box tapered to 0.
        if (length < 1e-12f) return;
        normal /= length;
        // For level faces the y axis would be parallel to the normal and the cross product below
        // would vanish, so z takes its place.
        Vec3 up = std::abs(normal.y) > 0.99f ? Vec3(0, 0, normal.y > 0 ? 1 : -1) : Vec3(0, 1, 0);
        Vec3 right = glm::normalize(glm::cross(normal, up));
        up = glm::cross(right, normal);
        Vec2 low(1e30f), high(-1e30f);
        std::vector<Vec2> flat;
        for (Vec3 corner : corners) {
            flat.push_back({glm::dot(corner, right), glm::dot(corner, up)});
            low = glm::min(low, flat.back());
            high = glm::max(high, flat.back());
        }
        auto first = uint32_t(out_.positions.size());
        for (size_t i = 0; i < corners.size(); ++i) {
            // With a tile of 2 m, a corner 3 m along `right` gets u = 1.5, measured from the
            // part's origin, so coplanar faces continue each other's picture. Without one, the
            // face's own rectangle is stretched to 0..1, and the minimum keeps a zero width from
            // dividing. Subtracting from 1 puts v = 0 at the top.
            Vec2 uv = part_.tile > 0 ? flat[i] / part_.tile : (flat[i] - low) / glm::max(high - low, Vec2(1e-6f));
            Add(corners[i], normal, {uv.x, part_.tile > 0 ? -uv.y : 1 - uv.y});
        }
        // A fan from the first corner, which fills convex polygons only.
        for (uint32_t i = 1; i + 1 < corners.size(); ++i) Triangle(first, first + i, first + i + 1);
    }

    uint32_t Add(Vec3 position, Vec3 normal, Vec2 uv = {0, 0}) {
        out_.positions.push_back(position);
        out_.normals.push_back(normal);
        out_.uvs.push_back(uv);
        return uint32_t(out_.positions.size() - 1);
    }
    void Triangle(uint32_t a, uint32_t b, uint32_t c) { out_.indices.insert(out_.indices.end(), {a, b, c}); }

    // Chooses how many sides a round shape of the given width gets. A count set on the part wins
    // over both the table and `most`. Coarse levels then reduce it, and for small shapes may set
    // `wider_`, which Make applies; so it has to be called before the mesh is finished, even where
    // the count itself goes unused.
    int Sides(float across, int most = 24) {
        const int sides = part_.sides > 2 ? part_.sides
                                          : std::min(across < 0.06f ? 6 : across < 0.25f ? 8 : across < 1 ? 12 : across < 3 ? 16 : 24, most);
        if (!coarse_) return sides;
        // At the coarsest level 24 sides become 8 and 12 become 6. The mask makes halves even, and
        // the lower bound keeps a part with fewer than six sides as it is.
        int fewer = coarse_ > 1 ? std::clamp(sides / 2 & ~1, std::min(sides, 6), 8) : sides;
        const int least = across > 0.4f ? 10 : 6;  // a wheel with six corners is seen from afar
        // 24 sides become 24 * 5 / 8 = 15, made even: 14. For 12 sides the result is 6, which a
        // shape wider than 0.4 m raises to 10.
        if (coarse_ == 1 && sides > least) fewer = std::max(sides * 5 / 8 & ~1, least);
        if (across > 0.3f) return fewer;
        // Of small things as many as it takes to stay within a pixel of the round one where such meshes are drawn.
        const float error = coarse_ > 1 ? 0.02f : 0.009f;
        // A side that spans twice this angle strays from the circle by `error` at its middle,
        // since radius * (1 - cos(turn)) equals it. Widths below twice the error would give a
        // negative cosine and are held at 0, a quarter turn.
        const float turn = std::acos(std::max(1 - 2 * error / std::max(across, 0.001f), 0.f));
        // Even counts only, at least four. For 0.1 m at the coarsest level the cosine is 0.6 and
        // the angle 0.927, so pi / 0.927 / 2 - 0.2 = 1.49 rounds up to 2 and gives 4 sides.
        fewer = std::clamp(int(std::ceil(kPi / turn / 2 - 0.2f)) * 2, 4, std::max(fewer, 4));
        // Also catches a part that asks for three sides, which the minimum of four would exceed.
        if (fewer >= sides) return sides;
        // With fewer sides it would be smaller: let it cover as much of the picture.
        auto area = [](int n) { return float(n) * std::sin(2 * kPi / float(n)); };
        // Areas go with the square of the width, hence the root. From 8 to 6 sides it is sqrt(5.66
        // / 5.20) = 1.04; from 8 to 4 it would be 1.19 and is held at 1.1.
        wider_ = std::min(std::sqrt(area(sides) / area(fewer)), 1.1f);
        return fewer;
    }

    void Box() {
        float t = part_.taper;
        Vec3 h = half_;
        // Arguments are signs, -1 or 1, and the taper narrows only the upper corners. At taper 0
        // these meet in one point and the sides become triangles.
        auto corner = [&](int x, int y, int z) {
            float s = y > 0 ? t : 1;
            return Vec3(h.x * float(x) * s, h.y * float(y), h.z * float(z) * s);
        };
        Face({corner(-1, -1, 1), corner(1, -1, 1), corner(1, 1, 1), corner(-1, 1, 1)});
        Face({corner(1, -1, -1), corner(-1, -1, -1), corner(-1, 1, -1), corner(1, 1, -1)});
        Face({corner(1, -1, 1), corner(1, -1, -1), corner(1, 1, -1), corner(1, 1, 1)});
        Face({corner(-1, -1, -1), corner(-1, -1, 1), corner(-1, 1, 1), corner(-1, 1, -1)});
        Face({corner(-1, 1, 1), corner(1, 1, 1), corner(1, 1, -1), corner(-1, 1, -1)});
        Face({corner(-1, -1, -1), corner(1, -1, -1), corner(1, -1, 1), corner(-1, -1, 1)});
    }

    /// Six faces, twelve narrow ones along the edges and a triangle at each corner.
    void BeveledBox() {
        // Never the whole half size, so the flat faces keep some width even when the bevel is
        // larger than the box.
        float cut = std::min(part_.bevel, std::min({half_.x, half_.y, half_.z}) * 0.98f);
        // The corner point that belongs to the face across `axis`.
        auto point = [&](Vec3 sign, int axis) {
            // Pulled in by the cut along the two other axes: with half sizes of 1 and a cut of
            // 0.1, the corner (1, 1, 1) gives (1, 0.9, 0.9) for axis 0. The three points of one
            // corner form its small triangle.
            Vec3 p = sign * (half_ - cut);
            p[axis] = sign[axis] * half_[axis];
            return p;
        };
        auto outward = [&](std::vector<Vec3> corners) {
            Vec3 normal = glm::cross(corners[1] - corners[0], corners[2] - corners[0]);
            // The box is convex and lies around the origin, so an outward normal points the same
            // way as the corners themselves. This lets the loops below list corners in either
            // direction.
            if (glm::dot(normal, corners[0] + corners[1] + corners[2]) < 0) std::reverse(corners.begin(), corners.end());
            Face(corners);
        };
        for (int axis = 0; axis < 3; ++axis) {
            int u = (axis + 1) % 3, v = (axis + 2) % 3;
            for (float side : {-1.f, 1.f}) {
                std::vector<Vec3> corners;
                for (auto [a, b] : {std::pair{-1, -1}, {1, -1}, {1, 1}, {-1, 1}}) {
                    Vec3 sign{0};
                    sign[axis] = side;
                    sign[u] = float(a);
                    sign[v] = float(b);
                    corners.push_back(point(sign, axis));
                }
                outward(corners);
            }
            // The four edges along this axis lie between the faces across the other two.
            for (float a : {-1.f, 1.f}) {
                for (float b : {-1.f, 1.f}) {
                    // `one` and `two` are the ends of an edge. Each contributes a point on the
                    // face across u and one on the face across v, and the strip between them is
                    // the bevel.
                    Vec3 one{0}, two{0};
                    one[axis] = -1;
                    two[axis] = 1;
                    one[u] = two[u] = a;
                    one[v] = two[v] = b;
                    outward({point(one, u), point(two, u), point(two, v), point(one, v)});
                }
            }
        }
        for (float x : {-1.f, 1.f}) {
            for (float y : {-1.f, 1.f}) {
                for (float z : {-1.f, 1.f}) outward({point({x, y, z}, 0), point({x, y, z}, 1), point({x, y, z}, 2)});
            }
        }
    }

    Vec3 Around(float turn, float radius, float y) const {
        // From above, clockwise from the front.
        return {std::sin(turn) * radius * half_.x, y, std::cos(turn) * radius * half_.z};
    }

    void Cylinder(float taper) {
        int n = Sides(std::max(size_.x, size_.z));
        // Faceted ones stand on a flat side: a tower with four sides faces the front.
        float shift = part_.faceted ? kPi / float(n) : 0;
        auto turn = [&](int i) { return 2 * kPi * float(i) / float(n) + shift; };
        // How fast the radius shrinks per metre of height, as a share of the full radius; it tilts
        // the normals upwards. With half widths of 1, a height of 2 and taper 0 it is 0.5, so the
        // front normal is (0, 0.5, 1) before normalizing.
        float slope = half_.y > 0 ? (1 - taper) / size_.y : 0;
        if (part_.faceted) {
            for (int i = 0; i < n; ++i) {
                std::vector<Vec3> face{Around(turn(i), 1, -half_.y), Around(turn(i + 1), 1, -half_.y)};
                face.push_back(Around(turn(i + 1), taper, half_.y));
                // At a point the two upper corners would coincide, so the face stays a triangle.
                if (taper > 0) face.push_back(Around(turn(i), taper, half_.y));
                Face(face);
            }
        } else {
            auto first = uint32_t(out_.positions.size());
            float around = part_.tile > 0 ? std::max(1.f, std::round(kPi * std::max(size_.x, size_.z) / part_.tile)) : 1;
            float high = part_.tile > 0 ? size_.y / part_.tile : 1;
            // One column more than there are sides: the last lies on the first but carries the
            // other end of the picture, without which the final side would squeeze the whole
            // picture in backwards.
            for (int i = 0; i <= n; ++i) {
                Vec3 flat = Around(turn(i), 1, 0);
                Vec3 normal = glm::normalize(Vec3(std::sin(turn(i)) * half_.z, slope * half_.x * half_.z,
                                                  std::cos(turn(i)) * half_.x));
                float u = float(i) / float(n) * around;
                Add({flat.x, -half_.y, flat.z}, normal, {u, high});
                Add({flat.x * taper, half_.y, flat.z * taper}, normal, {u, 0});
            }
            for (uint32_t i = 0; i < uint32_t(n); ++i) {
                uint32_t a = first + i * 2;
                Triangle(a, a + 2, a + 3);
                // The second triangle has no area in a cone. The top points are still added for
                // each column, as each needs its own normal.
                if (taper > 0) Triangle(a, a + 3, a + 1);
            }
        }
        std::vector<Vec3> top, bottom;
        for (int i = 0; i < n; ++i) {
            top.push_back(Around(turn(i), taper, half_.y));
            // Goes round the other way, so that this face looks down.
            bottom.push_back(Around(turn(n - i), 1, -half_.y));
        }
        if (taper > 0) Face(top);
        Face(bottom);
    }

    /// Rings between two heights of a ball, from -1 to 1; flat below when it doesn't start at -1.
    void Round(float from, float to) {
        int n = Sides(std::max({size_.x, size_.y, size_.z}), 14);
        // Steps up and down match those around: 12 sides give a ball 6 rings of 30 degrees and a
        // dome 3.
        int rings = std::max(from < 0 ? n / 2 : n / 4, 2);
        bool dome = from == 0;
        auto angle = [&](int ring) {
            float low = std::asin(from), high = std::asin(to);
            return low + (high - low) * float(ring) / float(rings);
        };
        auto at = [&](int ring, int i) {
            float tilt = angle(ring), turn = 2 * kPi * float(i) / float(n);
            Vec3 unit(std::sin(turn) * std::cos(tilt), std::sin(tilt), std::cos(turn) * std::cos(tilt));
            return unit;
        };
        auto place = [&](Vec3 unit) {
            // A dome is half a ball stretched to the full height of the part: unit height 0 goes
            // to the bottom, 1 to the top.
            return dome ? Vec3(unit.x * half_.x, unit.y * size_.y - half_.y, unit.z * half_.z) : unit * half_;
        };
        Vec3 radii = dome ? Vec3(half_.x, size_.y, half_.z) : half_;
        Grid(rings, n, [&](int ring, int i) { return place(at(ring, i)); },
             [&](int ring, int i) { return glm::normalize(at(ring, i) / radii); });
        if (dome) {
            std::vector<Vec3> bottom;
            for (int i = n; i > 0; --i) bottom.push_back(place(at(0, i)));
            Face(bottom);
        }
    }

    void Capsule() {
        int n = Sides(std::max(size_.x, size_.z));
        float radius = std::min({half_.x, half_.z, half_.y});
        // The early return still profits from Sides above: a capsule 0.05 m wide at the coarsest
        // level has 6 sides cut to 4 and is widened by 1.1. The tube is open, and shorter than the
        // part because rounded ends would fill less.
        if (coarse_ && std::max(size_.x, size_.z) < (coarse_ > 1 ? 0.07f : 0.03f)) {
            // Two or three pixels wide: nobody sees its ends.
            Grid(1, 4, [&](int row, int i) { return Around(kPi / 2 * float(i), 1, (row ? 0.85f : -0.85f) * half_.y); },
                 [&](int, int i) { return Vec3(std::sin(kPi / 2 * float(i)), 0, std::cos(kPi / 2 * float(i))); });
            return;
        }
        int rings = coarse_ ? std::max(n / 6, 1) : std::max(n / 4, 2);
        // The same ball twice, its halves moved apart; one more band joins them.
        auto unit = [&](int ring, int i) {
            // Rows `rings` and `rings` + 1 are both the equator, once on the lower half and once
            // on the upper. With 3 rings there are rows 0 to 7, and the band between rows 3 and 4
            // is the straight part.
            int step = ring <= rings ? ring : ring - 1;
            float tilt = -kPi / 2 + kPi / 2 * float(step) / float(rings), turn = 2 * kPi * float(i) / float(n);
            return Vec3(std::sin(turn) * std::cos(tilt), std::sin(tilt), std::cos(turn) * std::cos(tilt));
        };
        Grid(rings * 2 + 1, n,
             [&](int ring, int i) {
                 Vec3 u = unit(ring, i);
                 // For a capsule 0.2 m wide and 1 m high the ball has radius 0.1, and the equators
                 // lie at -0.4 and 0.4.
                 float middle = ring <= rings ? -half_.y + radius : half_.y - radius;
                 return Vec3(u.x * half_.x, middle + u.y * radius, u.z * half_.z);
             },
             unit);
    }

    /// Rows from low to high and columns around, closed; smooth, or with its faces shown.
    void Grid(int rows, int columns, const std::function<Vec3(int, int)>& place,
              const std::function<Vec3(int, int)>& normal) {
        auto same = [](Vec3 a, Vec3 b) { return glm::dot(a - b, a - b) < 1e-10f; };
        if (part_.faceted) {
            for (int row = 0; row < rows; ++row) {
                for (int i = 0; i < columns; ++i) {
                    std::vector<Vec3> face;
                    for (Vec3 p : {place(row, i), place(row, i + 1), place(row + 1, i + 1), place(row + 1, i)}) {
                        // At the poles a whole row falls on one point. Leaving out repeated
                        // corners turns those quads into triangles with a sound normal.
                        if (face.empty() || (!same(face.back(), p) && !same(face.front(), p))) face.push_back(p);
                    }
                    if (face.size() > 2) Face(face);
                }
            }
            return;
        }
        auto first = uint32_t(out_.positions.size());
        // A tiled picture goes round a whole number of times, so that it has no seam.
        float around = part_.tile > 0 ? std::max(1.f, std::round(kPi * std::max(size_.x, size_.z) / part_.tile)) : 1;
        // Rows and columns each have one line of points more than bands, so the closing column
        // repeats the first with its own u. Points at a pole are repeated too, each with the u of
        // its column.
        for (int row = 0; row <= rows; ++row) {
            for (int i = 0; i <= columns; ++i) {
                Vec3 point = place(row, i);
                float down = part_.tile > 0 ? (half_.y - point.y) / part_.tile : 1 - float(row) / float(rows);
                Add(point, normal(row, i), {float(i) / float(columns) * around, down});
            }
        }
        auto across = uint32_t(columns + 1);
        for (uint32_t row = 0; row < uint32_t(rows); ++row) {
            for (uint32_t i = 0; i < uint32_t(columns); ++i) {
                uint32_t a = first + row * across + i, b = a + 1, c = b + across, d = a + across;
                // Skips the half of a quad whose edge has shrunk to a point: the lower one at the
                // bottom pole, the upper one at the top.
                if (!same(out_.positions[a], out_.positions[b])) Triangle(a, b, c);
                if (!same(out_.positions[c], out_.positions[d])) Triangle(a, c, d);
            }
        }
    }

    void Wedge() {
        Vec3 h = half_;
        // The front edge stays at the bottom and the back edge rises to full height, so the slope
        // faces up and towards +z.
        Vec3 a(-h.x, -h.y, h.z), b(h.x, -h.y, h.z), c(h.x, -h.y, -h.z), d(-h.x, -h.y, -h.z), e(h.x, h.y, -h.z),
            f(-h.x, h.y, -h.z);
        Face({a, b, e, f});
        Face({c, d, f, e});
        Face({b, c, e});
        Face({d, a, f});
        Face({d, c, b, a});
    }

    /// A ridge along x that reaches `reach` to each side.
    void Roof(float reach) {
        Vec3 h = half_;
        Vec3 a(-h.x, -h.y, h.z), b(h.x, -h.y, h.z), c(h.x, -h.y, -h.z), d(-h.x, -h.y, -h.z);
        Vec3 left(-reach, h.y, 0), right(reach, h.y, 0);
        // Without a ridge both ends are the same point, and triangles avoid a doubled corner.
        if (reach > 0) {
            Face({a, b, right, left});
            Face({c, d, left, right});
        } else {
            Face({a, b, right});
            Face({c, d, left});
        }
        Face({b, c, right});
        Face({d, a, left});
        Face({d, c, b, a});
    }

    void Torus() {
        int n = Sides(std::max(size_.x, size_.z)), m = coarse_ > 1 ? 3 : n < 12 ? 4 : 8;
        // Half the thickness seen from above, at most half the radius so that the inside can't
        // cross the centre. A size of (1, 0.2, 1) gives 0.1: the ring runs from 0.5 in to 0.3.
        float thick = std::min({half_.y, half_.x / 2, half_.z / 2});
        auto circle = [&](int row) { return 2 * kPi * float(row) / float(m); };
        // Rows run around the tube from its outside over the top to the inside and back below.
        Grid(m, n,
             [&](int row, int i) {
                 float turn = 2 * kPi * float(i) / float(n), out = std::cos(circle(row));
                 float x = half_.x - thick + out * thick, z = half_.z - thick + out * thick;
                 return Vec3(std::sin(turn) * x, std::sin(circle(row)) * half_.y, std::cos(turn) * z);
             },
             [&](int row, int i) {
                 float turn = 2 * kPi * float(i) / float(n), out = std::cos(circle(row));
                 return Vec3(std::sin(turn) * out, std::sin(circle(row)), std::cos(turn) * out);
             });
    }

    void Tube() {
        int n = Sides(std::max(size_.x, size_.z));
        // A share of the outer radius, kept off 0 and 1 so that both hole and wall have some
        // width.
        float inner = std::clamp(part_.opening, 0.01f, 0.99f);
        auto turn = [&](int i) { return 2 * kPi * float(i) / float(n); };
        for (int i = 0; i < n; ++i) {
            float a = turn(i), b = turn(i + 1);
            Face({Around(a, 1, half_.y), Around(b, 1, half_.y), Around(b, inner, half_.y), Around(a, inner, half_.y)});
            Face({Around(b, 1, -half_.y), Around(a, 1, -half_.y), Around(a, inner, -half_.y), Around(b, inner, -half_.y)});
        }
        // Each wall gets points of its own, apart from those of the flat rims, so the edges stay
        // sharp. The inner one turns its normals towards the axis and its triangles the other way
        // round.
        for (bool outside : {true, false}) {
            auto first = uint32_t(out_.positions.size());
            float radius = outside ? 1 : inner, sign = outside ? 1.f : -1.f;
            for (int i = 0; i <= n; ++i) {
                Vec3 normal(std::sin(turn(i)) * sign, 0, std::cos(turn(i)) * sign);
                Add(Around(turn(i), radius, -half_.y), normal, {float(i) / float(n), 1});
                Add(Around(turn(i), radius, half_.y), normal, {float(i) / float(n), 0});
            }
            for (uint32_t i = 0; i < uint32_t(n); ++i) {
                uint32_t a = first + i * 2;
                if (outside) {
                    Triangle(a, a + 2, a + 3);
                    Triangle(a, a + 3, a + 1);
                } else {
                    Triangle(a, a + 3, a + 2);
                    Triangle(a, a + 1, a + 3);
                }
            }
        }
    }

    /// A wall with an opening from the floor up that ends in half a circle.
    void Arch() {
        Vec3 h = half_;
        int n = std::max(Sides(size_.x) / 2, 4);
        float radius = h.x * std::clamp(part_.opening, 0.01f, 0.99f);
        // Leaves as much wall above the opening as beside it: half sizes of 1 and 1.5 with a
        // radius of 0.8 put the start of the curve at 0.5 and its top at 1.3, 0.2 below the edge.
        // The last bound keeps the top under the edge in low, wide arches, where the start may
        // then sink below the floor.
        float spring = std::min(std::max(h.y - (h.x - radius) - radius, -h.y), h.y - radius * 1.02f);
        std::vector<Vec2> curve{{-radius, -h.y}};
        for (int i = 0; i <= n; ++i) {
            float a = kPi * float(i) / float(n);
            // Points below the floor are lifted onto it, which flattens the foot of the curve.
            curve.push_back({-std::cos(a) * radius, std::max(spring + std::sin(a) * radius, -h.y)});
        }
        curve.push_back({radius, -h.y});
        for (float z : {h.z, -h.z}) {
            auto face = [&](std::vector<Vec3> corners) {
                // The same corners serve front and back; reversed, they face away from the front.
                if (z < 0) std::reverse(corners.begin(), corners.end());
                Face(corners);
            };
            face({{-h.x, -h.y, z}, {-radius, -h.y, z}, {-radius, h.y, z}, {-h.x, h.y, z}});
            face({{radius, -h.y, z}, {h.x, -h.y, z}, {h.x, h.y, z}, {radius, h.y, z}});
            // Only the curve itself has wall above it within the opening. The first and last
            // stretch are its upright sides, beside which the two panels above already stand.
            for (size_t i = 1; i + 2 < curve.size(); ++i) {
                Vec2 a = curve[i], b = curve[i + 1];
                face({{a.x, a.y, z}, {b.x, b.y, z}, {b.x, h.y, z}, {a.x, h.y, z}});
            }
        }
        for (size_t i = 0; i + 1 < curve.size(); ++i) {
            Vec2 a = curve[i], b = curve[i + 1];
            // An upright side has no length when the curve starts at the floor.
            if (a == b) continue;
            Face({{a.x, a.y, -h.z}, {b.x, b.y, -h.z}, {b.x, b.y, h.z}, {a.x, a.y, h.z}});
        }
        Face({{h.x, -h.y, h.z}, {h.x, -h.y, -h.z}, {h.x, h.y, -h.z}, {h.x, h.y, h.z}});
        Face({{-h.x, -h.y, -h.z}, {-h.x, -h.y, h.z}, {-h.x, h.y, h.z}, {-h.x, h.y, -h.z}});
        Face({{-h.x, h.y, h.z}, {h.x, h.y, h.z}, {h.x, h.y, -h.z}, {-h.x, h.y, -h.z}});
    }

    const ModelPart& part_;
    int coarse_;
    ShapeMesh& out_;
    Vec3 size_, half_;
    float wider_ = 1;
};

}  // namespace

ShapeMesh MakeShape(const ModelPart& part, int coarse) {
    ShapeMesh mesh;
    Maker(part, coarse, mesh).Make();
    return mesh;
}

}  // namespace engine
