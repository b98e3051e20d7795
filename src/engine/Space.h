// Rays and boxes in space, for everything that asks where things are.
#pragma once

#include "engine/Math.h"

namespace engine {

struct Ray {
    Vec3 origin{0};
    Vec3 direction{0, 0, 1};  ///< of length 1
    Vec3 At(float distance) const { return origin + direction * distance; }
};

/// A box along the axes. Empty until something is added.
struct Bounds {
    Vec3 low{1e30f}, high{-1e30f};
    bool IsEmpty() const { return low.x > high.x; }
    Vec3 Center() const { return (low + high) * 0.5f; }
    Vec3 Size() const { return high - low; }
    Vec3 Extents() const { return (high - low) * 0.5f; }  ///< half its size
    void Add(Vec3 point);
    void Add(const Bounds& other);
    bool Contains(Vec3 point) const;
    /// The box around this one after a move.
    Bounds Moved(const Mat4& matrix) const;
};

}  // namespace engine
