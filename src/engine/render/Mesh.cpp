#include "engine/render/Mesh.h"

#include <algorithm>

#include "engine/render/FarThings.h"

namespace engine {

Mesh::Mesh() = default;
Mesh::~Mesh() = default;

void Mesh::Changed() {
    bounds = {};
    for (const Vertex& vertex : vertices) bounds.Add(vertex.position);
    ++version_;
}

int Mesh::SlotCount() const {
    int most = -1;
    for (const Part& part : parts) most = std::max(most, part.slot);
    return most + 1;
}

int Mesh::SlotOfTriangle(int triangle) const {
    for (const Part& part : parts) {
        if (triangle * 3 >= part.first && triangle * 3 < part.first + part.count) return part.slot;
    }
    return 0;
}

}  // namespace engine
