// Triangles: what models are made into, what is drawn, and what mesh colliders and navigation read.
#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/Asset.h"
#include "engine/Space.h"

namespace engine {

class Texture;

class Mesh {
  public:
    struct Vertex {
        Vec3 position{0};
        Vec3 normal{0, 1, 0};
        Vec2 uv{0};
        /// Alpha is opacity in see-through parts, else what is left of 1 is glow: 1 doesn't glow.
        /// The smallest glows, 1 / 255 to kWindows / 255, are windows, lit after dark.
        Color color;
    };
    static constexpr int kWindows = 11;
    /// Triangles that share a material.
    struct Part {
        int first = 0, count = 0;  ///< in `indices`
        int slot = 0;              ///< which of the renderer's materials
        bool transparent = false;
        bool tiled = false;  ///< the texture goes on past its edges
        Bounds bounds;       ///< of a part that is much smaller than the whole; else empty
        Asset<Texture> texture;  ///< the model's own; a material's comes before it
    };

    std::vector<Vertex> vertices;
    std::vector<uint32_t> indices;  ///< three for each triangle: (b - a) x (c - a) points outwards
    std::vector<Part> parts;        ///< in the order of the indices, covering them all
    Bounds bounds;
    /// Of meshes that are only drawn: the display frees vertices and indices once it has them, and this makes them again.
    std::function<std::shared_ptr<Mesh>()> remake;
    std::vector<Mat4> walls;        ///< large boxes within it that nothing shows through: each moves a cube of 1 metre there

    Mesh();
    ~Mesh();
    Mesh(const Mesh&) = delete;
    /// After the lists were changed: finds the bounds, and what is drawn follows.
    void Changed();
    uint32_t Version() const { return version_; }  ///< grows with each change
    int SlotCount() const;
    int CornerCount() const;  ///< of all triangles, also while the display alone has them
    /// The slot of a triangle, for telling which surface a ray met.
    int SlotOfTriangle(int triangle) const;

    /// For things drawn together from afar. Null for a mesh that changes.
    struct Compact;
    const Compact* GetCompact();

    struct Upload;  ///< the part that lives with the display

  private:
    friend class Gpu;
    void Restore();  ///< what was forgotten, for a moment
    void Forget();   ///< what can be made again need not be kept twice
    std::unique_ptr<Upload> upload_;
    std::unique_ptr<Compact> compact_;
    uint32_t version_ = 1;
};

}  // namespace engine
