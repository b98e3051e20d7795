/*
 * Turns loose triangles into what Bullet can collide with. The constructor checks the lists and
 * builds a search tree over them, Visit asks that tree for triangles near a box, and GetHull makes
 * a convex shape from the same points on first use. Bullet reads the corners and indices in place,
 * so neither list may be resized or freed while the shape is in use.
 */
#include "engine/physics/TriangleShape.h"

#include <LinearMath/btConvexHullComputer.h>

#include "engine/Log.h"

namespace engine {

TriangleShape::TriangleShape(std::vector<Vec3> corners, std::vector<uint32_t> triangles)
    : vertices(std::move(corners)), indices(std::move(triangles)) {
    for (const Vec3& vertex : vertices) bounds.Add(vertex);
    // Drops an unfinished last triangle: 8 indices become 6.
    indices.resize(indices.size() / 3 * 3);
    // One index out of range empties the whole list, and shape then stays null.
    for (uint32_t index : indices) {
        if (index < vertices.size()) continue;
        log::Error("a mesh collider got a triangle without corners");
        indices.clear();
        break;
    }
    if (indices.empty()) return;
    array_ = std::make_unique<btTriangleIndexVertexArray>(
        int(indices.size() / 3), reinterpret_cast<int*>(indices.data()), 3 * int(sizeof(int)),
        int(vertices.size()), &vertices[0].x, int(sizeof(Vec3)));
    shape = std::make_unique<btBvhTriangleMeshShape>(array_.get(), true);
}

void TriangleShape::Visit(const Bounds& box, const std::function<void(int)>& see) const {
    if (!shape) return;
    struct Callback : btTriangleCallback {
        const std::function<void(int)>* see;
        // The index is the triangle's number, so its corners start at indices[3 * index].
        void processTriangle(btVector3*, int, int index) override { (*see)(index); }
    } callback;
    callback.see = &see;
    shape->processAllTriangles(&callback, {box.low.x, box.low.y, box.low.z},
                               {box.high.x, box.high.y, box.high.z});
}

const Hull& TriangleShape::GetHull() const {
    if (hull_) return *hull_;
    hull_ = std::make_unique<Hull>();
    if (vertices.empty()) return *hull_;
    std::vector<Vec3> points = vertices;
    // A flat mesh gets a little thickness: a hull needs an inside.
    for (int axis = 0; axis < 3; ++axis) {
        if (bounds.Size()[axis] > 0.002f) continue;
        size_t count = points.size();
        // Each point splits into two, 0.001 to either side: a flat square of 4 points becomes 8.
        for (size_t i = 0; i < count; ++i) {
            points.push_back(points[i]);
            points[i][axis] -= 0.001f;
            points.back()[axis] += 0.001f;
        }
    }
    btConvexHullComputer computer;
    computer.compute(&points[0].x, int(sizeof(Vec3)), int(points.size()), 0, 0);
    for (int i = 0; i < computer.vertices.size(); ++i) {
        const btVector3& at = computer.vertices[i];
        hull_->corners.push_back({at.x(), at.y(), at.z()});
    }
    Vec3 middle(0);
    for (const Vec3& corner : hull_->corners) middle += corner / float(hull_->corners.size());
    for (int i = 0; i < computer.faces.size(); ++i) {
        const btConvexHullComputer::Edge* first = &computer.edges[computer.faces[i]];
        int a = first->getSourceVertex();
        // Cuts each face into a fan around its first corner: a, b, c, d gives abc and acd.
        for (auto* edge = first->getNextEdgeOfFace(); edge->getTargetVertex() != a;
             edge = edge->getNextEdgeOfFace()) {
            int b = edge->getSourceVertex(), c = edge->getTargetVertex();
            const Vec3 &pa = hull_->corners[size_t(a)], &pb = hull_->corners[size_t(b)],
                       &pc = hull_->corners[size_t(c)];
            // The middle lies inside the hull, so a normal that points towards it means the
            // triangle is wound backwards.
            if (glm::dot(glm::cross(pb - pa, pc - pa), pa - middle) < 0) std::swap(b, c);
            hull_->triangles.insert(hull_->triangles.end(), {a, b, c});
        }
    }
    return *hull_;
}

}  // namespace engine
