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

/// `coarse` takes fewer sides and no bevels.
ShapeMesh MakeShape(const ModelPart& part, bool coarse = false);

}  // namespace engine
