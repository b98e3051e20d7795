/*
 * Joins many small parts into one mesh on the processor, so that a single call can draw them. Add
 * sorts each part into one of four groups by its light, or refuses it; Bind then has Place move
 * every part of one group into shared vertex and index lists, uploads them and leaves them bound
 * for the caller to draw. Clear empties the groups for the next round. Things point into the
 * compact copy that their mesh owns, so a mesh must outlive its entries until Clear.
 */
#include "engine/render/FarThings.h"

#include <algorithm>
#include <cmath>
#include <cstddef>

#include <glm/geometric.hpp>
#include <glm/mat3x3.hpp>
#include <glm/matrix.hpp>

namespace engine {

namespace {

constexpr size_t kMostVertices = 65536;  // that narrow indices can tell apart
constexpr int kMostCorners = 3000;       // of one thing; with more it is worth a call

// Multiplies the three lower bytes and keeps the opacity of `color`; the top byte of the tint is
// ignored. 200 tinted by 128 gives 200 * 128 / 255 = 100.
uint32_t Tinted(uint32_t color, uint32_t tint) {
    if (tint == ~0u) return color;
    uint32_t mixed = color & 0xff000000;
    for (int shift : {0, 8, 16}) mixed |= ((color >> shift & 255) * (tint >> shift & 255) / 255) << shift;
    return mixed;
}

}  // namespace

// Built once, from the mesh as it is at the first call. If the version has moved on since, the
// answer is null instead of a new copy, and Add then refuses the mesh.
const Mesh::Compact* Mesh::GetCompact() {
    if (compact_) return compact_->version == version_ ? compact_.get() : nullptr;
    compact_ = std::make_unique<Compact>();
    compact_->version = version_;
    Restore();
    const std::vector<uint32_t> alike = FirstAlike(vertices);
    std::vector<uint16_t> place(alike.size());
    for (size_t i = 0; i < alike.size(); ++i) {
        if (alike[i] != i) {
            // The first of its kind has a lower index, so its place is known by now.
            place[i] = place[alike[i]];
            continue;
        }
        const Vertex& vertex = vertices[i];
        place[i] = uint16_t(compact_->vertices.size());
        compact_->vertices.push_back({vertex.position, vertex.normal, PackColor(vertex.color)});
        // Opacity just below 1 marks a window: the distance from 1, in steps of 1/255, must round
        // to between 1 and kWindows. Full opacity gives 0 and doesn't count.
        const float glow = (1 - vertex.color.a) * 255;
        compact_->hasWindows |= glow > 0.5f && glow < float(kWindows) + 0.5f;
    }
    // Triangles keep the order of the indices, so that Add can turn a part's range into triangles
    // by dividing by 3. The normal isn't brought to length 1; `out` is measured with the same
    // length, so comparing the two stays right.
    for (size_t i = 0; i + 2 < indices.size(); i += 3) {
        const uint32_t* corners = &indices[i];
        const Vec3 a = vertices[corners[0]].position;
        const Vec3 normal = glm::cross(vertices[corners[1]].position - a, vertices[corners[2]].position - a);
        compact_->triangles.push_back({normal, glm::dot(normal, a), {place[corners[0]], place[corners[1]], place[corners[2]]}});
    }
    Forget();
    return compact_.get();
}

bool FarThings::Add(Mesh& mesh, const Mesh::Part& part, const Instance& instance, bool shadowed, bool lamps, float distance) {
    if (mesh.CornerCount() > kMostCorners) return false;
    const Mesh::Compact* compact = mesh.GetCompact();
    if (!compact || compact->hasWindows) return false;  // without one it changes again and again
    Group& group = groups_[shadowed][lamps];
    // Place copies all vertices of the mesh even for a small part, so all are counted. Exactly
    // 65536 still fit: the highest index is then 65535.
    if (group.vertices + compact->vertices.size() > kMostVertices) return false;
    group.vertices += compact->vertices.size();
    group.things.push_back({compact, part.first / 3, part.count / 3, instance, distance});
    return true;
}

void FarThings::Place(const Thing& thing, Vec4 eye) {
    const Vec4* rows = thing.instance.rows;
    const Vec3 x(rows[0]), y(rows[1]), z(rows[2]), origin(rows[0].w, rows[1].w, rows[2].w);
    // Stretched things need their normals stretched the other way.
    const Vec3 stretch = 1.f / glm::max(x * x + y * y + z * z, Vec3(1e-12f));
    const size_t first = vertices_.size();
    // Growing may move the memory, so the pointer is taken only afterwards.
    vertices_.resize(first + thing.mesh->vertices.size());
    Vertex* out = &vertices_[first];
    for (const Mesh::Compact::Vertex& vertex : thing.mesh->vertices) {
        out->position = Vec3(glm::dot(x, vertex.position), glm::dot(y, vertex.position), glm::dot(z, vertex.position)) + origin;
        // Dividing by the squared stretch before the matrix multiplies by it once leaves the
        // inverse: for a stretch of 2, a quarter times 2 is a half.
        Vec3 normal = vertex.normal * stretch;
        normal = {glm::dot(x, normal), glm::dot(y, normal), glm::dot(z, normal)};
        normal *= 127 / std::sqrt(std::max(glm::dot(normal, normal), 1e-12f));
        for (int k = 0; k < 3; ++k) out->normal[k] = int8_t(normal[k]);
        out->color = Tinted(vertex.color, thing.instance.tint);
        ++out;
    }
    // The eye is taken back into the mesh's own space, so that one step per thing replaces turning
    // every triangle's normal. With w 0 the origin drops out and only the direction is turned.
    const Vec3 local = glm::inverse(glm::transpose(glm::mat3(x, y, z))) * (Vec3(eye) - origin * eye.w);
    for (int i = thing.first; i < thing.first + thing.count; ++i) {
        const Mesh::Compact::Triangle& triangle = thing.mesh->triangles[size_t(i)];
        // Left out when the eye lies on or behind the triangle's plane. For normal (0, 0, 1) and
        // `out` 2, an eye at z = 5 keeps it and one at z = 1 doesn't.
        if (glm::dot(triangle.normal, local) <= triangle.out * eye.w) continue;
        for (uint16_t corner : triangle.corners) indices_.push_back(uint16_t(first + corner));
    }
}

// The lists and buffers are shared by all four groups and filled anew on each call, so what was
// bound must be drawn before the next Bind. With an empty group nothing is bound at all.
int FarThings::Bind(Gpu& gpu, Vec4 eye, bool shadowed, bool lamps) {
    std::vector<Thing>& things = groups_[shadowed][lamps].things;
    if (things.empty()) return 0;
    std::sort(things.begin(), things.end(), [](const Thing& a, const Thing& b) { return a.distance < b.distance; });
    vertices_.clear();
    indices_.clear();
    for (const Thing& thing : things) Place(thing, eye);
    // Names from an earlier Gpu mean nothing to this one. Generations count from 1, so the initial
    // 0 also leads here.
    if (generation_ != gpu.Generation()) {
        generation_ = gpu.Generation();
        glGenVertexArrays(1, &array_);
        glGenBuffers(1, &vertexBuffer_);
        glGenBuffers(1, &indexBuffer_);
    }
    // The array remembers the index buffer and the attributes, so it has to be bound before them.
    glBindVertexArray(array_);
    glBindBuffer(GL_ARRAY_BUFFER, vertexBuffer_);
    glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(vertices_.size() * sizeof(Vertex)), vertices_.data(), GL_STREAM_DRAW);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, indexBuffer_);
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, GLsizeiptr(indices_.size() * 2), indices_.data(), GL_STREAM_DRAW);
    auto offset = [](size_t bytes) { return reinterpret_cast<const void*>(bytes); };
    for (GLuint i = 0; i < 3; ++i) glEnableVertexAttribArray(i);
    glVertexAttribPointer(0, 3, GL_FLOAT, GL_FALSE, sizeof(Vertex), nullptr);
    glVertexAttribPointer(1, 3, GL_BYTE, GL_TRUE, sizeof(Vertex), offset(offsetof(Vertex, normal)));
    glVertexAttribPointer(2, 4, GL_UNSIGNED_BYTE, GL_TRUE, sizeof(Vertex), offset(offsetof(Vertex, color)));
    // Placed and tinted already.
    glVertexAttrib4f(4, 1, 0, 0, 0);
    // These slots have no array enabled here, so the constants count: rows of a matrix that
    // changes nothing, then white.
    glVertexAttrib4f(5, 0, 1, 0, 0);
    glVertexAttrib4f(6, 0, 0, 1, 0);
    glVertexAttrib4f(7, 1, 1, 1, 1);
    return int(indices_.size());
}

void FarThings::Clear() {
    for (auto& lit : groups_) {
        for (Group& group : lit) {
            group.things.clear();
            group.vertices = 0;
        }
    }
}

// Names are deleted only under the Gpu that made them; under a later one the same numbers could
// belong to something else.
FarThings::~FarThings() {
    Gpu* gpu = Gpu::Current();
    if (!gpu || gpu->Generation() != generation_) return;
    glDeleteVertexArrays(1, &array_);
    for (GLuint buffer : {vertexBuffer_, indexBuffer_}) glDeleteBuffers(1, &buffer);
}

}  // namespace engine
