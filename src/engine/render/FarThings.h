// Small things some way off, moved by hand into one mesh: people with all their parts, desks and what stands on them. A call
// for each kind of part would cost more than the parts do.
#pragma once

#include <cstdint>
#include <vector>

#include "engine/render/Gpu.h"

namespace engine {

/// What such a thing needs of its mesh. Vertices that differ in nothing but the place on a texture are one.
struct Mesh::Compact {
    struct Vertex {
        Vec3 position, normal;
        uint32_t color;
    };
    struct Triangle {
        Vec3 normal;
        float out;  ///< how far from the origin its plane is, in lengths of the normal
        uint16_t corners[3];
    };
    std::vector<Vertex> vertices;
    std::vector<Triangle> triangles;
    uint32_t version = 0;
    bool hasWindows = false;  ///< where it stands tells which of them are lit, so that it is drawn by itself
};

class FarThings {
  public:
    ~FarThings();
    /// A part without texture or material. False when it must be drawn by itself.
    bool Add(Mesh& mesh, const Mesh::Part& part, const Instance& instance, bool shadowed, bool lamps, float distance);
    /// Binds all that lie in the same light, the nearest first, and answers how many indices to draw. What faces away from
    /// the eye is left out; its w is 0 for a direction in place of a point.
    int Bind(Gpu& gpu, Vec4 eye, bool shadowed, bool lamps);
    void Clear();

  private:
    struct Thing {
        const Mesh::Compact* mesh;
        int first, count;  ///< triangles
        Instance instance;
        float distance;
    };
    struct Group {
        std::vector<Thing> things;
        size_t vertices = 0;
    };
    struct Vertex {
        Vec3 position;
        int8_t normal[4];
        uint32_t color;
    };
    void Place(const Thing& thing, Vec4 eye);

    Group groups_[2][2];  ///< shadowed, lamps
    std::vector<Vertex> vertices_;
    std::vector<uint16_t> indices_;
    uint64_t generation_ = 0;
    GLuint array_ = 0, vertexBuffer_ = 0, indexBuffer_ = 0;
};

}  // namespace engine
