/*
 * Measures a path by adding up the straight pieces between neighbouring corners.
 */
#include "engine/navigation/NavPath.h"

namespace engine {

float NavPath::Length() const {
    float length = 0;
    for (size_t i = 1; i < corners.size(); ++i) length += Distance(corners[i - 1], corners[i]);
    return length;
}

}  // namespace engine
