// Vectors as the save holds them: {"x": 1, "y": 2, "z": 3}.
#pragma once

#include "engine/Describe.h"

struct SaveVec3 {
    RECORD(SaveVec3);
    float x = 0, y = 0, z = 0;
    SaveVec3() = default;
    // Not explicit, so an engine vector can be assigned to a save field directly.
    SaveVec3(const engine::Vec3& v) : x(v.x), y(v.y), z(v.z) {}
    // The way back, also implicit, for setting engine positions from a save.
    operator engine::Vec3() const { return {x, y, z}; }
};

struct SaveVec2 {
    RECORD(SaveVec2);
    float x = 0, y = 0;
    SaveVec2() = default;
    SaveVec2(const engine::Vec2& v) : x(v.x), y(v.y) {}
    operator engine::Vec2() const { return {x, y}; }
};
