// The world's one source of chance; tests seed it.
#pragma once

#include <cstdint>
#include <random>

#include "engine/Math.h"

namespace engine {

class Random {
  public:
    static void Seed(uint64_t seed);
    static float Value();                         ///< from 0 to below 1
    static float Range(float from, float to);
    static int Range(int from, int below);        ///< `from` when the range is empty
    static bool Chance(float share) { return Value() < share; }
    static Vec3 InSphere();                       ///< a point within 1 of the origin
    static std::mt19937_64& OfWorld();            ///< for the standard library's algorithms
};

}  // namespace engine
