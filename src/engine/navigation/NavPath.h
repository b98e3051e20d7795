// A way across the walkable ground, computed once and followed later or only looked at.
#pragma once

#include <cstdint>
#include <vector>

#include "engine/Math.h"

namespace engine {

class NavPath {
  public:
    enum class Status {
        None,      ///< one end is further than 2 m from the ground that can be walked
        Partial,   ///< it leads as near to the target as one can get
        Complete,  ///< it ends within 1 m of the target
    };
    Status status = Status::None;
    /// Where it bends, both ends included; they lie on the ground.
    std::vector<Vec3> corners;

    bool IsComplete() const { return status == Status::Complete; }
    /// Metres along the corners, 0 with fewer than two.
    float Length() const;
    void Clear() { *this = NavPath(); }

  private:
    friend class NavMesh;
    friend class NavCrowd;
    Vec3 target_{0};  ///< what was asked for
    std::vector<uint32_t> polygons_;
};

}  // namespace engine
