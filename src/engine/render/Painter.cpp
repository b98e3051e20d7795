/*
 * Gathers triangles into one vertex list and one index list, split into batches with the same
 * texture, clip and flags. The setters only change what holds for later shapes; a batch is opened
 * when triangles come, so a setting changed back in between costs nothing.
 */
#include "engine/render/Painter.h"

#include "engine/render/Texture.h"

namespace engine {

void Painter::SetMatrix(const Mat4& matrix) {
    matrix_ = matrix;
    moved_ = matrix != Mat4(1);
}
void Painter::SetTexture(const std::shared_ptr<Texture>& texture) { now_.texture = texture; }
void Painter::SetClip(std::optional<Vec4> pixels) { now_.clip = pixels; }
void Painter::SetAdditive(bool additive) { now_.additive = additive; }
void Painter::SetInHand(bool inHand) { now_.inHand = inHand; }

// Call it before adding indices: a new batch starts at the present end of the index list, and the
// caller then owes exactly indexCount more.
void Painter::Begin(int indexCount) {
    if (batches_.empty() || batches_.back().texture != now_.texture || batches_.back().clip != now_.clip ||
        batches_.back().additive != now_.additive || batches_.back().inHand != now_.inHand) {
        batches_.push_back(now_);
        batches_.back().first = int(indices_.size());
        batches_.back().count = 0;
    }
    batches_.back().count += indexCount;
}

void Painter::Put(const Vertex& vertex) {
    vertices_.push_back(vertex);
    Vertex& put = vertices_.back();
    if (moved_) {
        Vec4 place = matrix_ * Vec4(vertex.position, 1);
        put.position = Vec3(place) / place.w;
    }
}

void Painter::Quad(const Vertex& a, const Vertex& b, const Vertex& c, const Vertex& d) {
    Begin(6);
    auto first = uint32_t(vertices_.size());
    for (const Vertex* vertex : {&a, &b, &c, &d}) Put(*vertex);
    indices_.insert(indices_.end(), {first, first + 1, first + 2, first, first + 2, first + 3});
}

void Painter::Rectangle(Vec2 from, Vec2 to, uint32_t color, Vec4 uv) {
    // Texture rows count downwards while y goes up, so the lower corners take uv.w.
    Quad({{from.x, from.y, 0}, {uv.x, uv.w}, color}, {{from.x, to.y, 0}, {uv.x, uv.y}, color},
         {{to.x, to.y, 0}, {uv.z, uv.y}, color}, {{to.x, from.y, 0}, {uv.z, uv.w}, color});
}

void Painter::Triangles(const Vertex* vertices, int vertexCount, const uint16_t* indices, int indexCount) {
    Begin(indexCount);
    auto first = uint32_t(vertices_.size());
    for (int i = 0; i < vertexCount; ++i) Put(vertices[i]);
    // Indices count from the caller's own first vertex: with 8 vertices stored, 0 becomes 8.
    for (int i = 0; i < indexCount; ++i) indices_.push_back(first + indices[i]);
}

}  // namespace engine
