/*
 * Sorts triangles into squares of the x-z plane, in one of two ways. CutIntoCells clips them at
 * the lines of 32-metre squares and appends the new corners to the mesh. SortIntoCells leaves the
 * mesh alone and puts each triangle whole into a 10-metre square.
 */
#include "engine/render/MeshCells.h"

#include <algorithm>
#include <cmath>

#include <glm/common.hpp>

namespace engine {

namespace {

constexpr float kCell = 32;  // metres
constexpr float kDenseCell = 10;
constexpr size_t kDense = 1200;  // triangles that are worth some calls more

Mesh::Vertex Between(const Mesh::Vertex& a, const Mesh::Vertex& b, float share) {
    return {glm::mix(a.position, b.position, share), glm::mix(a.normal, b.normal, share), glm::mix(a.uv, b.uv, share),
            Lerp(a.color, b.color, share)};
}

/// What is left of a flat polygon on one side of a line across the map.
std::vector<Mesh::Vertex> Half(const std::vector<Mesh::Vertex>& corners, int axis, float line, float side) {
    // Keeps corners whose distance to the line, times `side`, is 0 or more, and adds one where an
    // edge crosses: distances of 3 and -1 put it 3 / 4 of the way along. A corner on the line is
    // kept once and makes no crossing.
    std::vector<Mesh::Vertex> left;
    for (size_t i = 0; i < corners.size(); ++i) {
        const Mesh::Vertex &a = corners[i], &b = corners[(i + 1) % corners.size()];
        float from = (a.position[axis] - line) * side, to = (b.position[axis] - line) * side;
        if (from >= 0) left.push_back(a);
        if ((from > 0 && to < 0) || (from < 0 && to > 0)) {
            left.push_back(Between(a, b, from / (from - to)));
            // Set exactly, so that the pieces on both sides meet without a gap from rounding.
            left.back().position[axis] = line;
        }
    }
    return left;
}

/// Whether it lies in several squares.
bool Spreads(const Mesh& mesh, float cell) {
    // Finds the bounds itself, as Model asks before Changed has filled mesh.bounds. Height doesn't
    // count.
    Bounds bounds;
    for (const Mesh::Vertex& vertex : mesh.vertices) bounds.Add(vertex.position);
    return !bounds.IsEmpty() && std::max(bounds.Size().x, bounds.Size().z) > cell * 1.5f;
}

}  // namespace

bool NeedsCells(const Mesh& mesh) { return Spreads(mesh, kCell); }

bool IsDense(const Mesh& mesh, size_t triangles) { return triangles >= kDense && Spreads(mesh, kDenseCell); }

std::map<std::pair<int, int>, std::vector<uint32_t>> SortIntoCells(const Mesh& mesh, const std::vector<uint32_t>& indices) {
    std::map<std::pair<int, int>, std::vector<uint32_t>> cells;
    for (size_t i = 0; i + 2 < indices.size(); i += 3) {
        Bounds around;
        for (size_t k = 0; k < 3; ++k) around.Add(mesh.vertices[indices[i + k]].position);
        // Floor and not a mere cast, else middles at -3 and 3 would share square 0.
        Vec3 at = glm::floor(around.Center() / kDenseCell);
        auto& cell = cells[{int(at.x), int(at.z)}];
        cell.insert(cell.end(), indices.begin() + long(i), indices.begin() + long(i) + 3);
    }
    return cells;
}

std::map<std::pair<int, int>, std::vector<uint32_t>> CutIntoCells(Mesh& mesh, const std::vector<uint32_t>& indices) {
    std::map<std::pair<int, int>, std::vector<uint32_t>> cells;
    for (size_t i = 0; i + 2 < indices.size(); i += 3) {
        std::vector<Mesh::Vertex> corners;
        Bounds around;
        for (size_t k = 0; k < 3; ++k) {
            corners.push_back(mesh.vertices[indices[i + k]]);
            around.Add(corners.back().position);
        }
        // From 10 to 64 it spans squares 0 and 1, as ceil(2) - 1 leaves out the one it only
        // touches. A triangle flat at 64 would get 2 and 1; max makes the upper one 2.
        Vec3 low = glm::floor(around.low / kCell), high = glm::max(glm::ceil(around.high / kCell) - 1.f, low);
        if (low.x == high.x && low.z == high.z) {
            auto& cell = cells[{int(low.x), int(low.z)}];
            cell.insert(cell.end(), indices.begin() + long(i), indices.begin() + long(i) + 3);
            continue;
        }
        for (float x = low.x; x <= high.x; ++x) {
            auto column = Half(Half(corners, 0, x * kCell, 1), 0, (x + 1) * kCell, -1);
            for (float z = low.z; z <= high.z; ++z) {
                auto piece = Half(Half(column, 2, z * kCell, 1), 2, (z + 1) * kCell, -1);
                if (piece.size() < 3) continue;
                auto& cell = cells[{int(x), int(z)}];
                auto first = uint32_t(mesh.vertices.size());
                mesh.vertices.insert(mesh.vertices.end(), piece.begin(), piece.end());
                // A fan from the first corner: four corners give 0 1 2 and 0 2 3.
                for (uint32_t k = 2; k < piece.size(); ++k) cell.insert(cell.end(), {first, first + k - 1, first + k});
            }
        }
    }
    return cells;
}

}  // namespace engine
