// Cuts the triangles of very large models, such as the land of a town, into squares of a map. Each becomes a part of its
// own, so that what lies behind the camera isn't drawn and only what lies near a lamp asks for its light.
#pragma once

#include <map>
#include <utility>
#include <vector>

#include "engine/render/Mesh.h"

namespace engine {

/// Whether a model is so large that cutting it pays.
bool NeedsCells(const Mesh& mesh);
/// The triangles by square. Those that lie in several are cut; `mesh` gets the new vertices.
std::map<std::pair<int, int>, std::vector<uint32_t>> CutIntoCells(Mesh& mesh, const std::vector<uint32_t>& indices);

/// Whether a model is smaller than that, but has so many triangles that it pays to leave some of them out.
bool IsDense(const Mesh& mesh, size_t triangles);
/// The triangles of such a model by smaller squares; each goes whole where its middle lies.
std::map<std::pair<int, int>, std::vector<uint32_t>> SortIntoCells(const Mesh& mesh, const std::vector<uint32_t>& indices);

}  // namespace engine
