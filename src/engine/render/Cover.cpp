/*
 * Draws the sides of large boxes into a small grid of 1 / depth and tests other boxes against it.
 * Begin comes first, as it sets the matrix and makes the grid; then Add for all walls, then Hides.
 * Larger values are nearer, and doubt is settled as visible.
 */
#include "engine/render/Cover.h"

#include <algorithm>
#include <cmath>

#include <glm/geometric.hpp>

namespace engine {

namespace {

constexpr float kNearest = 0.05f;  // metres before the eye; what is nearer is cut off

}  // namespace

void Cover::Begin(const Mat4& toClip, Vec3 eye, float behind) {
    behind_ = behind;
    toClip_ = toClip;
    eye_ = eye;
    // A grid without walls is still all zero and needs no clearing.
    if (!isEmpty_ || near_.empty()) near_.assign(size_t(kWide * kHigh), 0);
    isEmpty_ = true;
}

void Cover::Add(const Mat4& box) {
    const Vec3 middle(box[3]);
    for (int axis = 0; axis < 3; ++axis) {
        const Vec3 out = Vec3(box[axis]) / 2.f, across = Vec3(box[(axis + 1) % 3]) / 2.f, up = Vec3(box[(axis + 2) % 3]) / 2.f;
        Vec3 normal = glm::cross(across, up);
        if (glm::dot(normal, out) < 0) normal = -normal;
        // Both are scaled by the length of the normal, so they compare without normalizing. An eye
        // inside the box fails the test on all three axes.
        const float ahead = glm::dot(normal, eye_ - middle), thick = glm::dot(normal, out);
        if (std::abs(ahead) <= thick) continue;  // neither of the two sides is seen
        const Vec3 side = middle + (ahead > 0 ? out : -out);
        Vec3 corners[4];  // across, up and depth on the picture, not yet divided by depth
        const Vec3 places[] = {side - across - up, side + across - up, side + across + up, side - across + up};
        for (int i = 0; i < 4; ++i) {
            Vec4 clip = toClip_ * Vec4(places[i], 1);
            corners[i] = {clip.x, clip.y, clip.w};
        }
        // 1 / depth grows evenly over the picture.
        Vec3 slope = glm::cross(corners[1] - corners[0], corners[3] - corners[0]);
        // Dividing by this makes the dot product of slope and (x, y, 1) equal 1 / depth: a wall
        // straight ahead at depth 4 gives (0, 0, 0.25). Near zero, the side is seen edge-on and
        // covers nothing.
        float scale = glm::dot(slope, corners[0]);
        if (std::abs(scale) < 1e-9f) continue;
        Vec3 cut[8];
        int count = 0;
        for (int i = 0; i < 4; ++i) {
            const Vec3 &from = corners[i], &to = corners[(i + 1) % 4];
            if (from.z >= kNearest) cut[count++] = from;
            // An edge that crosses the limit gets a new corner there: from depth 0.1 to -0.1 it is
            // a quarter of the way along. Without this, Fill would divide by depths of zero or
            // less.
            if ((from.z >= kNearest) != (to.z >= kNearest)) cut[count++] = from + (to - from) * ((kNearest - from.z) / (to.z - from.z));
        }
        if (count > 2) Fill(cut, count, slope / scale);
    }
}

void Cover::Fill(const Vec3* corners, int count, Vec3 slope) {
    Vec2 at[8];
    float low = 1e9f, high = -1e9f;
    for (int i = 0; i < count; ++i) {
        at[i] = (Vec2(corners[i]) / corners[i].z + 1.f) * Vec2(kWide, kHigh) / 2.f - 0.5f;  // whole numbers are middles of pixels
        low = std::min(low, at[i].y);
        high = std::max(high, at[i].y);
    }
    const int last = int(std::floor(std::min(high, float(kHigh - 1))));
    for (int y = int(std::ceil(std::max(low, 0.f))); y <= last; ++y) {
        float left = 1e9f, right = -1e9f;
        for (int i = 0; i < count; ++i) {
            const Vec2 &a = at[i], &b = at[(i + 1) % count];
            // Also skips level edges, which would divide by zero below.
            if ((a.y <= float(y)) == (b.y <= float(y))) continue;
            float x = a.x + (b.x - a.x) * (float(y) - a.y) / (b.y - a.y);
            left = std::min(left, x);
            right = std::max(right, x);
        }
        const int from = int(std::ceil(std::max(left, 0.f))), to = int(std::floor(std::min(right, float(kWide - 1))));
        const float step = slope.x * 2 / kWide;
        // The value at the middle of column 0; each further column adds one step.
        const float first = slope.x * (1.f / kWide - 1) + slope.y * ((float(y) + 0.5f) * 2 / kHigh - 1) + slope.z;
        float* row = &near_[size_t(y * kWide)];
        for (int x = from; x <= to; ++x) row[x] = std::max(row[x], first + step * float(x));
        isEmpty_ &= from > to;
    }
}

bool Cover::Hides(Vec3 middle, Vec3 half) const {
    if (isEmpty_) return false;
    const Vec4 center = toClip_ * Vec4(middle, 1);
    const Vec4 x = toClip_[0] * half.x, y = toClip_[1] * half.y, z = toClip_[2] * half.z;
    // The smallest depth among the eight corners. Past the next check, each corner can be divided
    // by its own depth.
    const float depth = center.w - std::abs(x.w) - std::abs(y.w) - std::abs(z.w);
    if (depth < kNearest) return false;
    Vec2 low(1e9f), high(-1e9f);
    for (int i = 0; i < 8; ++i) {
        Vec4 corner = center + (i & 1 ? x : -x) + (i & 2 ? y : -y) + (i & 4 ? z : -z);
        Vec2 at = Vec2(corner) / corner.w;
        low = glm::min(low, at);
        high = glm::max(high, at);
    }
    // A pixel more on each side, for what looks out beside a wall by less than a pixel.
    const Vec2 size(kWide, kHigh);
    low = glm::clamp((low + 1.f) * size / 2.f - 1.f, Vec2(0), size - 1.f);
    high = glm::clamp((high + 1.f) * size / 2.f + 1.f, Vec2(0), size - 1.f);
    // For a wall at depth 10 the grid holds 0.1. With a factor of 1.003, a thing at 10.05 needs
    // 0.0998 and is hidden; at 10.01 it needs 0.1002 and is seen. A pixel without a wall holds 0
    // and shows everything.
    const float least = behind_ / depth;
    for (int row = int(low.y); row <= int(high.y); ++row) {
        const float* at = &near_[size_t(row * kWide)];
        for (int column = int(low.x); column <= int(high.x); ++column) {
            if (at[column] < least) return false;
        }
    }
    return true;
}

}  // namespace engine
