// The triangles behind mesh colliders, prepared once and shared. For the physics folder only.
#pragma once

#include <functional>
#include <memory>
#include <vector>

#include <BulletCollision/CollisionShapes/btBvhTriangleMeshShape.h>
#include <BulletCollision/CollisionShapes/btTriangleIndexVertexArray.h>

#include "engine/Space.h"

namespace engine {

class Mesh;

/// The convex shape around some points.
struct Hull {
    std::vector<Vec3> corners;
    std::vector<int> triangles;  ///< of its surface, three corners each, front outwards
};

struct TriangleShape {
    TriangleShape(std::vector<Vec3> vertices, std::vector<uint32_t> indices);

    /// Calls back for each triangle whose box reaches into this one.
    void Visit(const Bounds& box, const std::function<void(int triangle)>& see) const;
    const Hull& GetHull() const;

    std::vector<Vec3> vertices;
    std::vector<uint32_t> indices;
    Bounds bounds;
    std::unique_ptr<btBvhTriangleMeshShape> shape;  ///< null without triangles
    std::shared_ptr<Mesh> source;                   ///< what it was made of; keeps its address taken

  private:
    std::unique_ptr<btTriangleIndexVertexArray> array_;
    mutable std::unique_ptr<Hull> hull_;
};

}  // namespace engine
