/*
 * Finds how far apart two convex hulls are by searching their difference, the set of all a - b,
 * for the point nearest to the origin, and bases the overlap test and the sweep on that.
 * GapBetween holds a Simplex of up to three corners, has Farthest pick a new one towards the
 * origin, and lets the NearestOn functions drop the corners that don't help. Sweep measures again
 * after each step of the moving shape; Overlap first shrinks a hull when the radii are too small
 * to show depth. The two ray casts work on planes and triangles directly.
 */
#include "engine/physics/Convex.h"

#include <algorithm>
#include <cmath>
#include <glm/geometric.hpp>

namespace engine {

namespace {

/// A corner of the difference of two shapes, and the points that make it.
struct Corner {
    // `at` is a - b. The two points are kept because shares found on the difference apply equally
    // to them, which gives the nearest point on each shape.
    Vec3d at, a, b;
};

// Stands for the sum of corners times shares. Shares are not negative and add up to 1; entries
// from `count` on mean nothing.
struct Simplex {
    Corner corners[4];
    double share[4];
    int count = 0;
};

// Needs at least one point. Of several equally far, the first wins.
Vec3d Farthest(std::span<const Vec3d> points, const Vec3d& way) {
    const Vec3d* best = &points[0];
    double most = dot(*best, way);
    for (const Vec3d& point : points.subspan(1)) {
        double here = dot(point, way);
        if (here > most) most = here, best = &point;
    }
    return *best;
}

Simplex NearestOnSegment(const Corner& a, const Corner& b) {
    Vec3d ab = b.at - a.at;
    double length2 = dot(ab, ab);
    // With a at x = -1 and b at x = 3, t is 4 / 16 = 0.25, and the shares 0.75 and 0.25 meet at 0.
    // Two equal corners give t = 0, so a alone remains.
    double t = length2 > 0 ? -dot(a.at, ab) / length2 : 0;
    if (t <= 0) return {{a}, {1}, 1};
    if (t >= 1) return {{b}, {1}, 1};
    return {{a, b}, {1 - t, t}, 2};
}

Vec3d PointOf(const Simplex& s) {
    Vec3d point(0);
    for (int i = 0; i < s.count; ++i) point += s.corners[i].at * s.share[i];
    return point;
}

const Simplex& Nearer(const Simplex& a, const Simplex& b) {
    Vec3d pa = PointOf(a), pb = PointOf(b);
    return dot(pa, pa) <= dot(pb, pb) ? a : b;
}

Simplex NearestOnTriangle(const Corner& a, const Corner& b, const Corner& c) {
    Vec3d ab = b.at - a.at, ac = c.at - a.at, normal = cross(ab, ac);
    double area2 = dot(normal, normal);
    if (area2 > 1e-24) {
        // Shares of the origin's foot on the plane; all positive when it lies in the triangle.
        double u = dot(cross(b.at, c.at), normal) / area2;
        double v = dot(cross(c.at, a.at), normal) / area2;
        double w = 1 - u - v;
        if (u >= 0 && v >= 0 && w >= 0) return {{a, b, c}, {u, v, w}, 3};
    }
    // The foot lies outside, or the triangle is too thin for a usable normal: the nearest point is
    // then on an edge.
    Simplex ofAB = NearestOnSegment(a, b), ofBC = NearestOnSegment(b, c), ofCA = NearestOnSegment(c, a);
    return Nearer(Nearer(ofAB, ofBC), ofCA);
}

/// None when the origin is inside.
std::optional<Simplex> NearestOnTetrahedron(const Corner* p) {
    // Three corners of a face, then the one opposite.
    static constexpr int kFaces[4][4] = {{0, 1, 2, 3}, {0, 2, 3, 1}, {0, 3, 1, 2}, {1, 3, 2, 0}};
    // Of one that is as good as flat, rounding decides which side anything is on: all its faces are tried.
    Vec3d u = p[1].at - p[0].at, v = p[2].at - p[0].at, w = p[3].at - p[0].at;
    // The triple product grows with the cube of the size, so it is held against the cube of the
    // longest edge from corner 0.
    double size2 = std::max({dot(u, u), dot(v, v), dot(w, w)});
    bool flat = std::abs(dot(cross(u, v), w)) < 1e-9 * size2 * std::sqrt(size2);
    std::optional<Simplex> best;
    for (const auto& face : kFaces) {
        const Corner &a = p[face[0]], &b = p[face[1]], &c = p[face[2]], &opposite = p[face[3]];
        Vec3d normal = cross(b.at - a.at, c.at - a.at);
        double origin = -dot(a.at, normal), inner = dot(opposite.at - a.at, normal);
        // The origin lies on the same side as the opposite corner, so not beyond this face. When
        // this holds for all four, it is inside and `best` stays empty.
        if (!flat && origin * inner >= 0) continue;
        Simplex here = NearestOnTriangle(a, b, c);
        best = best ? Nearer(*best, here) : here;
    }
    return best;
}

}  // namespace

Gap GapBetween(const Convex& a, const Convex& b) {
    // Gilbert, Johnson and Keerthi: closes in on the point of the difference of both that is nearest to 0.
    Simplex simplex;
    // The farthest corner of the difference: farthest in a along the way, less farthest in b
    // against it.
    auto corner = [&](const Vec3d& way) {
        Vec3d onA = Farthest(a.points, way), onB = Farthest(b.points, -way);
        return Corner{onA - onB, onA, onB};
    };
    simplex = {{corner(b.points[0] - a.points[0])}, {1}, 1};
    Vec3d nearest = simplex.corners[0].at;
    bool deep = false;
    for (int round = 0; round < 64; ++round) {
        double length2 = dot(nearest, nearest);
        if (length2 < 1e-20) {
            deep = true;
            break;
        }
        Corner next = corner(-nearest);
        // No corner reaches noticeably nearer to the origin than the plane through `nearest`, so
        // that point is the answer.
        if (length2 - dot(nearest, next.at) <= 1e-12 * length2 + 1e-18) break;
        bool known = false;
        for (int i = 0; i < simplex.count; ++i) known |= simplex.corners[i].at == next.at;
        // A corner that is already held brings nothing new and would only flatten the simplex.
        if (known) break;
        Corner all[4];
        std::copy_n(simplex.corners, simplex.count, all);
        all[simplex.count] = next;
        Simplex closer;
        switch (simplex.count) {
            case 1:
                closer = NearestOnSegment(all[0], all[1]);
                break;
            case 2:
                closer = NearestOnTriangle(all[0], all[1], all[2]);
                break;
            default: {
                auto found = NearestOnTetrahedron(all);
                deep = !found;
                if (found) closer = *found;
            }
        }
        if (deep) break;
        Vec3d point = PointOf(closer);
        if (dot(point, point) >= length2) break;  // as near as numbers get
        simplex = closer;
        nearest = point;
    }
    if (deep) return {0, true, Vec3d(0), Vec3d(0), Vec3d(0)};
    double length = glm::length(nearest);
    // Spheres at x = 3 with radius 1 and at 0 with radius 0.5 have length 3 and distance 1.5; onA
    // ends at x = 2 and onB at 0.5.
    Gap gap{length - a.radius - b.radius, false, nearest / length, Vec3d(0), Vec3d(0)};
    for (int i = 0; i < simplex.count; ++i) {
        gap.onA += simplex.corners[i].a * simplex.share[i];
        gap.onB += simplex.corners[i].b * simplex.share[i];
    }
    gap.onA -= gap.normal * a.radius;
    gap.onB += gap.normal * b.radius;
    return gap;
}

bool Overlap(const Convex& a, const Convex& b) {
    if (a.radius + b.radius > kTouch) {
        Gap gap = GapBetween(a, b);
        // Deep hulls have sunk in by at least both radii, which is more than a touch here.
        return gap.deep || gap.distance < -kTouch;
    }
    // Bare hulls have no depth to measure, so one of them is taken a touch smaller.
    if (b.box && !a.box) return Overlap(b, a);
    // Each point moves 0.5% towards the mean, so one that is 1 m from it moves 5 mm.
    if (!a.box) {
        Vec3d middle(0);
        for (const Vec3d& point : a.points) middle += point / double(a.points.size());
        std::vector<Vec3d> smaller(a.points.begin(), a.points.end());
        for (Vec3d& point : smaller) point += (middle - point) * 0.005;
        return GapBetween({smaller}, b).deep;
    }
    Vec3d smaller[8];
    std::copy_n(a.points.begin(), 8, smaller);
    for (size_t side : {1, 2, 4}) {
        Vec3d edge = a.points[side] - a.points[0];
        double length = glm::length(edge);
        if (length == 0) continue;
        // At most 40% from either end, so that thin boxes don't turn inside out: a side of 1 mm
        // keeps 0.2 mm.
        Vec3d step = edge / length * std::min(kTouch, length * 0.4);
        for (size_t i = 0; i < 8; ++i) smaller[i] += i & side ? -step : step;
    }
    return GapBetween({smaller}, b).deep;
}

std::optional<Impact> Sweep(const Convex& a, const Vec3d& direction, double reach, const Convex& b) {
    // The gap along the way is a convex function, so steps along its slope never go too far.
    double gone = 0;
    Vec3d few[8];
    std::vector<Vec3d> many;
    Vec3d* moved = few;
    if (a.points.size() > 8) {
        many.resize(a.points.size());
        moved = many.data();
    }
    std::copy(a.points.begin(), a.points.end(), moved);
    Gap last{};
    for (int round = 0; round < 64; ++round) {
        Gap gap = GapBetween({{moved, a.points.size()}, a.radius}, b);
        // Only the start can count as inside. The point is left at 0 here, and the normal merely
        // points back along the way.
        if (round == 0 && (gap.deep || gap.distance < -kTouch)) return Impact{0, Vec3d(0), -direction, true};
        if (gap.deep) return Impact{gone, last.onB, last.normal};
        last = gap;
        double approach = -dot(direction, gap.normal);
        // Tested before the distance, so a shape that rests on a surface can slide along it or
        // leave without a hit.
        if (approach <= 1e-4) return {};
        if (gap.distance < 1e-6) return Impact{gone, gap.onB, gap.normal};
        // `approach` is how much the gap closes per metre: a gap of 1 at 0.5 allows a step of 2.
        gone += gap.distance / approach;
        if (gone > reach) return {};
        // Counted from the start each time, so rounding doesn't add up.
        for (size_t i = 0; i < a.points.size(); ++i) moved[i] = a.points[i] + direction * gone;
    }
    // Out of rounds: a gap this small passes for contact.
    if (last.distance > 1e-4) return {};
    return Impact{gone, last.onB, last.normal};
}

std::optional<Impact> CastAtPlanes(const Vec3d& from, const Vec3d& direction, double reach,
                                   std::span<const glm::dvec4> planes) {
    double enter = -1e30, leave = 1e30, highest = -1e30;
    Vec3d normal(0);
    for (const glm::dvec4& plane : planes) {
        Vec3d n(plane);
        double above = dot(n, from) - plane.w, along = dot(n, direction);
        highest = std::max(highest, above);
        // Parallel to the plane: a ray outside it never gets in, and one behind it is not limited
        // by it.
        if (std::abs(along) < 1e-12) {
            if (above > 0) return {};
            continue;
        }
        double at = -above / along;
        if (along < 0) {
            // The ray is inside only once it is behind the last plane it enters, so that one gives
            // the normal.
            if (at > enter) enter = at, normal = n;
        } else {
            leave = std::min(leave, at);
        }
    }
    if (highest < -kTouch) return Impact{0, from, -direction, true};
    if (enter > leave || enter > reach || leave <= 0 || normal == Vec3d(0)) return {};
    // Starting on a surface and going in hits it at once; further in than a touch was sorted out above.
    if (enter < -kTouch / std::max(1e-4, -dot(normal, direction))) return {};
    enter = std::max(enter, 0.0);
    return Impact{enter, from + direction * enter, normal};
}

std::optional<Impact> CastAtTriangle(const Vec3d& from, const Vec3d& direction, double reach,
                                     const Vec3d* corners) {
    Vec3d ab = corners[1] - corners[0], ac = corners[2] - corners[0], normal = cross(ab, ac);
    double facing = -dot(direction, normal);
    // Also drops triangles without area, whose normal of 0 could not be divided by below.
    if (facing <= 0) return {};
    Vec3d to = from - corners[0], side = cross(to, direction);
    // Shares of corners 1 and 2, still multiplied by `facing`; the limits below are scaled alike.
    double v = dot(ac, side), w = -dot(ab, side);
    // A hair over the edge still counts: rays must not slip through between two triangles.
    double slack = -1e-9 * facing;
    if (v < slack || w < slack || v + w > facing - slack) return {};
    double distance = dot(to, normal) / facing;
    double length = glm::length(normal);
    // The first product is the height above the plane in metres, whatever the slant of the ray.
    if (distance * facing / length < -1e-6 || distance > reach) return {};
    distance = std::max(distance, 0.0);
    return Impact{distance, from + direction * distance, normal / length};
}

}  // namespace engine
