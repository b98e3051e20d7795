/*
 * Grows and moves boxes along the axes, where an empty box has its low corner above its high one.
 */
#include "engine/Space.h"

#include <glm/common.hpp>

namespace engine {

void Bounds::Add(Vec3 point) {
    low = glm::min(low, point);
    high = glm::max(high, point);
}

void Bounds::Add(const Bounds& other) {
    if (other.IsEmpty()) return;
    Add(other.low);
    Add(other.high);
}

bool Bounds::Contains(Vec3 point) const {
    return point.x >= low.x && point.y >= low.y && point.z >= low.z && point.x <= high.x && point.y <= high.y &&
           point.z <= high.z;
}

// Each half side is projected through the absolute matrix columns: half sides of 1, 2, 3 turned by
// 90 degrees about z reach 2, 1, 3.
Bounds Bounds::Moved(const Mat4& matrix) const {
    if (IsEmpty()) return *this;
    Vec3 center = Vec3(matrix * Vec4(Center(), 1)), half = Extents();
    Vec3 reach = glm::abs(Vec3(matrix[0])) * half.x + glm::abs(Vec3(matrix[1])) * half.y +
                 glm::abs(Vec3(matrix[2])) * half.z;
    return {center - reach, center + reach};
}

}  // namespace engine
