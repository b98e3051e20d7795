// What walls hide: a small picture of how near the nearest wall is, asked before a thing is drawn.
//
// Walls are the large boxes that models are built of; models collect them by themselves.
#pragma once

#include <vector>

#include "engine/Space.h"

namespace engine {

class Cover {
  public:
    /// Forgets all walls.
    /// `behind`: a thing is hidden that is so many times as far away as the wall.
    void Begin(const Mat4& toClip, Vec3 eye, float behind = 1.003f);
    /// `box` brings a cube with sides of 1 around the zero point to its place in the world.
    void Add(const Mat4& box);
    /// Whether nothing of that part of the world can be seen.
    bool Hides(Vec3 middle, Vec3 half) const;

  private:
    static constexpr int kWide = 192, kHigh = 108;
    void Fill(const Vec3* corners, int count, Vec3 slope);

    Mat4 toClip_{1};
    Vec3 eye_{0};
    float behind_ = 1;
    bool isEmpty_ = true;
    std::vector<float> near_;  ///< 1 / depth, by rows; 0 where there is no wall
};

}  // namespace engine
