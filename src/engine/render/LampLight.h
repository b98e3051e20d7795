// The light of all lamps around the camera, kept in a coarse grid of space: one look at it per pixel gives any
// number of lamps, and it only changes when one of them does.
#pragma once

#include <vector>

#include "engine/render/Gpu.h"
#include "engine/render/Shown.h"

namespace engine {

class LampLight {
  public:
    ~LampLight();
    /// False when no lamp shines near the eye. Without `all`, only those that shine always.
    bool Update(Gpu& gpu, const Shown& shown, Vec3 eye, bool all);
    /// Whether a lamp may shine on something there.
    bool Reaches(Vec3 middle, Vec3 half) const;
    GLuint Grid() const { return grid_; }
    Vec3 Origin() const { return origin_; }  ///< its lowest corner
    static Vec3 Size();                      ///< metres

  private:
    struct Lamp {
        Vec3 place, direction, color;
        float range, edge;  ///< the cosine at a spot's edge, -2 for all around
        Vec3 roomFrom, roomTo;
        bool operator==(const Lamp&) const = default;
    };
    void Fill(const Lamp& lamp);

    uint64_t generation_ = 0;
    GLuint grid_ = 0;
    Vec3 origin_{1e9f};
    std::vector<Lamp> lamps_, before_;
    std::vector<Vec3> light_;
    std::vector<uint8_t> bytes_;
};

}  // namespace engine
