// Turns simple shapes into triangles. Every shape fills a box of a given size around the origin.
#pragma once

#include <functional>
#include <vector>

#include "engine/render/Model.h"

namespace engine {

/// Triangles of one shape, before it is placed.
struct ShapeMesh {
    std::vector<Vec3> positions;
    std::vector<Vec3> normals;
    std::vector<Vec2> uvs;
    std::vector<uint32_t> indices;
};

/// With `coarse` 1 it has fewer sides and no bevels, with 2 as few sides as keep its outline.
ShapeMesh MakeShape(const ModelPart& part, int coarse = 0);

}  // namespace engine
