/*
 * Derives bounds and counts from a mesh's lists, and lets vertices and indices go and come back
 * through `remake`, while `parts` stays so that the counts still hold.
 */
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

int Mesh::CornerCount() const {
    int count = 0;
    for (const Part& part : parts) count += part.count;
    return count;
}

// Leaves bounds and version alone: a mesh that was restored hasn't changed.
void Mesh::Restore() {
    if (!vertices.empty() || !remake) return;
    std::shared_ptr<Mesh> made = remake();
    vertices = std::move(made->vertices);
    indices = std::move(made->indices);
}

void Mesh::Forget() {
    if (!remake) return;
    vertices = std::vector<Vertex>();  // {} would keep the memory
    indices = std::vector<uint32_t>();
}

// Triangle 5 starts at index 15. One that no part covers gets slot 0.
int Mesh::SlotOfTriangle(int triangle) const {
    for (const Part& part : parts) {
        if (triangle * 3 >= part.first && triangle * 3 < part.first + part.count) return part.slot;
    }
    return 0;
}

}  // namespace engine
