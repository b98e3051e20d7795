/*
 * Turns raw 64-bit draws of the current world's generator into floats, whole numbers and points.
 */
#include "engine/Random.h"

#include "engine/Tween.h"
#include "engine/WorldState.h"

namespace engine {

static std::mt19937_64& Source() { return Random::OfWorld(); }

void Random::Seed(uint64_t seed) { Source().seed(seed); }
// The top 24 of 64 bits are just what a float holds exactly, so the largest result is
// 16777215/16777216 and never rounds to 1.
float Random::Value() { return float(Source()() >> 40) / float(1 << 24); }
float Random::Range(float from, float to) { return from + (to - from) * Value(); }
int Random::Range(int from, int below) {
    return below <= from ? from : from + int(Source()() % uint64_t(int64_t(below) - from));
}
Vec3 Random::InSphere() {
    for (;;) {
        Vec3 point{Range(-1.f, 1.f), Range(-1.f, 1.f), Range(-1.f, 1.f)};
        if (point.x * point.x + point.y * point.y + point.z * point.z <= 1) return point;
    }
}

std::mt19937_64& Random::OfWorld() { return World::Current().state_->random; }

}  // namespace engine
