/*
 * Turns each collider's settings and its object's matrix into world geometry for queries, and into
 * a Bullet shape. Setters only leave marks and tell the physics state; Place does the measuring,
 * and ShapeInWorld and MakeShape build on its results. A placed collider takes one of two forms:
 * with points it is a convex body, their hull grown by a radius, and without points it is loose
 * triangles, looked up through the inverse matrix. Most methods choose their way by whether points
 * is empty, so this must stay true.
 */
#include "engine/physics/Collider.h"

#include <algorithm>

#include "engine/WorldState.h"
#include "engine/physics/PhysicsMaterial.h"
#include "engine/physics/PhysicsState.h"
#include "engine/render/Mesh.h"
#include "engine/render/Model.h"

namespace engine {

DESCRIBE(Collision) {
    FIELDS(own, other, point, normal, relativeVelocity);
}
DESCRIBE(Collider) {
    FIELD_AS(center_, "center");
    FIELD_AS(isTrigger_, "isTrigger");
    FIELD_AS(material_, "material");
    OPERATIONS(SetTrigger);
}
DESCRIBE(BoxCollider) {
    FIELD_AS(size_, "size");
}
DESCRIBE(SphereCollider) {
    FIELD_AS(radius_, "radius");
    OPERATIONS(SetRadius);
}
DESCRIBE(CapsuleCollider) {
    FIELD_AS(radius_, "radius");
    FIELD_AS(height_, "height");
    FIELD_AS(direction_, "direction");
}
DESCRIBE(MeshCollider) {
    FIELD_AS(model_, "model");
    FIELD_AS(convex_, "convex");
}

// A part of a body answers with the body's object, not with the child that carries the collider.
// Empty when the other collider is gone.
Ref<Object> Collision::OtherObject() const {
    if (!other) return {};
    Ref<RigidBody> body = other->Body();
    return Ref<Object>(body ? body->object() : other->object());
}
Ref<RigidBody> Collision::OtherBody() const {
    return other ? other->Body() : nullptr;
}

Collider::Collider() : state_(std::make_unique<ColliderState>(*this)) {}
Collider::~Collider() = default;

void Collider::OnEnabled() {
    if (PhysicsState::current) PhysicsState::current->Add(*this);
}
void Collider::OnDisabled() {
    if (PhysicsState::current) PhysicsState::current->Remove(*this);
}
void Collider::OnLoaded() {
    Reshape();
}
void Collider::OnLayerChanged() {
    if (state_->on) PhysicsState::current->MarkChanged(*state_);
}
// A new parent can mean another body above, so being placed anew is not enough: the tie to the
// body is looked at again too.
void Collider::OnParentChanged() {
    state_->reattach = true;
    if (state_->on) PhysicsState::current->MarkChanged(*state_);
}
// Nothing is rebuilt here. A collider that is off keeps the mark until it is needed, one that is
// on is also reported to the physics state.
void Collider::Reshape() {
    state_->reshape = true;
    if (state_->on) PhysicsState::current->MarkChanged(*state_);
}

// The shape has to be made again because a mesh changes form with this flag: IsHull makes every
// trigger mesh convex.
void Collider::SetTrigger(bool trigger) {
    if (trigger == isTrigger_) return;
    isTrigger_ = trigger;
    state_->fresh = trigger;
    Reshape();
}
void Collider::SetMaterial(Asset<PhysicsMaterial> material) {
    material_ = std::move(material);
}
void Collider::SetCenter(Vec3 center) {
    if (center == center_) return;
    center_ = center;
    Reshape();
}
void BoxCollider::SetSize(Vec3 size) {
    if (size == size_) return;
    size_ = size;
    Reshape();
}
void SphereCollider::SetRadius(float radius) {
    if (radius == radius_) return;
    radius_ = radius;
    Reshape();
}
void CapsuleCollider::SetRadius(float radius) {
    if (radius == radius_) return;
    radius_ = radius;
    Reshape();
}
void CapsuleCollider::SetHeight(float height) {
    if (height == height_) return;
    height_ = height;
    Reshape();
}
void CapsuleCollider::SetDirection(Axis direction) {
    direction_ = direction;
    Reshape();
}
void MeshCollider::SetConvex(bool convex) {
    convex_ = convex;
    Reshape();
}
// The old triangles must go, since Triangles() looks at the model only while there are none.
void MeshCollider::SetModel(Asset<Model> model) {
    model_ = std::move(model);
    triangles_ = nullptr;
    Reshape();
}
// These win over a model that is set, for as long as they are there.
void MeshCollider::SetTriangles(std::vector<Vec3> vertices, std::vector<uint32_t> indices) {
    triangles_ = std::make_shared<TriangleShape>(std::move(vertices), std::move(indices));
    Reshape();
}

// Positions keep the mesh's order, so its indices fit without change.
static std::shared_ptr<TriangleShape> ShapeOf(const std::shared_ptr<Mesh>& mesh) {
    std::vector<Vec3> vertices;
    vertices.reserve(mesh->vertices.size());
    for (const Mesh::Vertex& vertex : mesh->vertices) vertices.push_back(vertex.position);
    auto shape = std::make_shared<TriangleShape>(std::move(vertices), mesh->indices);
    shape->source = mesh;
    return shape;
}

[[maybe_unused]] static const int ahead = detail::PrepareAhead("MeshCollider", [](Component& component) {
    return static_cast<MeshCollider&>(component).PrepareTriangles();
});

// Tells whether there was anything to do: false when the triangles are there already or no model
// could give them.
bool MeshCollider::PrepareTriangles() {
    if (triangles_ || !model_) return false;
    state_->Triangles();
    return true;
}

void MeshCollider::SetMesh(std::shared_ptr<Mesh> mesh) {
    triangles_ = mesh ? ShapeOf(mesh) : nullptr;
    Reshape();
}

// While on, the known body may be out of date after a change of parent, hence the sync first.
// While off nobody keeps it, so the parents are searched.
Ref<RigidBody> Collider::Body() const {
    if (state_->on) {
        PhysicsState::current->Sync();
        return state_->body ? Ref<RigidBody>(&state_->body->owner) : Ref<RigidBody>();
    }
    return object()->GetInParents<RigidBody>();
}

// Also called for its side effect: afterwards points, matrix and inverse are current, which
// ClosestPoint and CurrentSurface rely on.
Bounds Collider::WorldBounds() const {
    if (state_->on) {
        PhysicsState::current->Sync();
    } else {
        state_->Place();
    }
    return state_->bounds;
}

// The point is treated as a convex body of one corner and radius 0. Inside a convex collider the
// answer is the point itself; a mesh without a triangle to measure answers with its object's
// position.
Vec3 Collider::ClosestPoint(Vec3 to) const {
    WorldBounds();
    Vec3d point(to);
    if (!state_->points.empty()) {
        Gap gap = GapBetween({{&point, 1}, 0}, state_->convex());
        return gap.deep || gap.distance <= 0 ? to : Vec3(gap.onB);
    }
    double nearest = 1e30;
    Vec3 best = object()->Position();
    // The collider's own bounds as the box let every triangle take part.
    state_->VisitTriangles(state_->bounds, [&](int, const Vec3d* corners) {
        Gap gap = GapBetween({{&point, 1}, 0}, {{corners, 3}, 0});
        if (gap.deep) gap.distance = 0, gap.onB = point;
        if (gap.distance < nearest) nearest = gap.distance, best = Vec3(gap.onB);
    });
    return best;
}

std::vector<Ref<Collider>> Collider::Inside() const {
    std::vector<Ref<Collider>> inside;
    for (ColliderState* other : state_->touching) {
        if (other->owner.IsAlive()) inside.push_back(&other->owner);
    }
    return inside;
}

// Compares boxes only, so a slanting triangle may be kept though it passes by a corner. Touching
// counts as inside.
static void AddIfInside(const Bounds& box, Vec3 a, Vec3 b, Vec3 c, std::vector<Vec3>& corners) {
    const Vec3 low = glm::min(glm::min(a, b), c), high = glm::max(glm::max(a, b), c);
    if (glm::any(glm::greaterThan(low, box.high)) || glm::any(glm::lessThan(high, box.low))) return;
    corners.insert(corners.end(), {a, b, c});
}

// The function returned holds copies and a share of the triangles, never the collider, so it goes
// on describing this moment after the collider moves or changes.
Collider::Surface Collider::CurrentSurface() const {
    WorldBounds();
    if (state_->Triangles() && state_->points.empty()) {
        auto place = [matrix = glm::dmat4(state_->matrix), center = center_](Vec3 corner) {
            return Vec3(matrix * glm::dvec4(Vec3d(corner + center), 1));
        };
        return [place, shape = static_cast<const MeshCollider*>(this)->triangles_, inverse = state_->inverse,
                center = center_](const Bounds& box, std::vector<Vec3>& corners) {
            // The search happens in the mesh's own space, without the center and a millimetre
            // wider on each side: with center 2, a box from 5 to 6 becomes 2.999 to 4.001.
            // AddIfInside then tests exactly in the world.
            Bounds local = box.Moved(inverse);
            local.low -= center + 0.001f;
            local.high -= center - 0.001f;
            shape->Visit(local, [&](int triangle) {
                const uint32_t* index = &shape->indices[size_t(triangle) * 3];
                AddIfInside(box, place(shape->vertices[index[0]]), place(shape->vertices[index[1]]),
                            place(shape->vertices[index[2]]), corners);
            });
        };
    }
    std::vector<Vec3> all;
    if (const TriangleShape* triangles = state_->Triangles()) {
        for (int index : triangles->GetHull().triangles) all.push_back(Vec3(state_->points[size_t(index)]));
    } else {
        // A box as it is; round shapes by the box around them along their own axes.
        static constexpr int kFaces[6][4] = {{0, 4, 6, 2}, {1, 3, 7, 5}, {0, 1, 5, 4},
                                             {2, 6, 7, 3}, {0, 2, 3, 1}, {4, 5, 7, 6}};
        // A corner's number tells its place: bit 1 is the far side in x, 2 in y, 4 in z. The first
        // face, 0 4 6 2, thus has x low throughout.
        std::vector<Vec3d> corners = state_->points;
        if (corners.size() != 8) {
            // A sphere has one point, so both ends are the same and any axis will do; a capsule
            // has two. With ends 1 apart and radius 0.5 the box is 2 long and 1 across.
            Vec3d a = corners.front(), b = corners.back(), up = b - a;
            double length = glm::length(up);
            Vec3d y = length > 0 ? up / length : Vec3d(0, 1, 0);
            // The helper axis is changed when y lies close to it, or the cross product would
            // shrink to nothing.
            Vec3d x = glm::normalize(glm::cross(y, std::abs(y.z) < 0.9 ? Vec3d(0, 0, 1) : Vec3d(1, 0, 0)));
            Vec3d z = glm::cross(x, y);
            double r = state_->radius;
            corners.clear();
            for (int i = 0; i < 8; ++i) {
                corners.push_back((i & 2 ? b + y * r : a - y * r) + x * (i & 1 ? r : -r) +
                                  z * (i & 4 ? r : -r));
            }
        }
        for (auto [a, b, c, d] : kFaces) {
            // Each face is cut along its diagonal: 0 4 6 2 gives 0 4 6 and 0 6 2.
            for (int corner : {a, b, c, a, c, d}) all.push_back(Vec3(corners[size_t(corner)]));
        }
    }
    return [all = std::move(all)](const Bounds& box, std::vector<Vec3>& corners) {
        for (size_t i = 0; i + 2 < all.size(); i += 3) AddIfInside(box, all[i], all[i + 1], all[i + 2], corners);
    };
}

// --- the insides

template <class V>
static V Middle(const std::vector<V>& points) {
    V middle(0);
    for (const V& point : points) middle += point;
    return points.empty() ? middle : middle / typename V::value_type(points.size());
}

bool ColliderState::IsMesh() const {
    return owner.GetType().Is(MeshCollider::StaticType());
}

// Depends on the body as well, so the same mesh can be loose triangles on still ground and a hull
// once its body is dynamic.
bool ColliderState::IsHull() const {
    return IsMesh() &&
           (static_cast<MeshCollider&>(owner).convex_ || owner.isTrigger_ || (body && body->IsDynamic()));
}

// Fills the owner's triangles on first use, despite being const. A model whose mesh is not there
// yet gives null and is asked again next time.
const TriangleShape* ColliderState::Triangles() const {
    if (!IsMesh()) return nullptr;
    auto& mesh = static_cast<MeshCollider&>(owner);
    if (!mesh.triangles_ && mesh.model_) {
        std::shared_ptr<Mesh> source = mesh.model_->GetMesh();
        if (!source) return nullptr;
        // Fifty copies of a chair share one.
        std::weak_ptr<TriangleShape>* known =
            PhysicsState::current ? &PhysicsState::current->shapes[source.get()] : nullptr;
        // Only a weak reference is kept in the table: the triangles live as long as some collider
        // uses them, and are made again after that.
        if (known) mesh.triangles_ = known->lock();
        if (!mesh.triangles_) mesh.triangles_ = ShapeOf(source);
        if (known) *known = mesh.triangles_;
    }
    return mesh.triangles_.get();
}

// Reads the object's matrix afresh and replaces all that was measured before. Loose triangles
// leave early with points empty; everything else ends with at least one point.
void ColliderState::Place() {
    matrix = object().WorldMatrix();
    glm::dmat4 m(matrix);
    auto world = [&](Vec3d local) { return Vec3d(m * glm::dvec4(local, 1)); };
    Vec3d scale(glm::length(Vec3d(m[0])), glm::length(Vec3d(m[1])), glm::length(Vec3d(m[2])));
    // The lengths above lose their sign, so a negative scale is remembered here; it turns
    // triangles and normals inside out.
    mirrored = glm::determinant(glm::dmat3(m)) < 0;
    points.clear();
    planes.clear();
    radius = 0;
    box = false;
    Vec3d center(owner.center_);
    // Keeps a plane as its unit normal and its distance along it: facing up at height 2 gives (0,
    // 1, 0, 2). Faces without area have no direction and are left out.
    auto addPlane = [&](Vec3d normal, const Vec3d& on) {
        double length = glm::length(normal);
        if (length < 1e-30) return;
        normal /= length;
        planes.push_back(glm::dvec4(normal, glm::dot(normal, on)));
    };

    const TypeInfo& type = owner.GetType();
    if (type.Is(BoxCollider::StaticType())) {
        Vec3d half = glm::abs(Vec3d(static_cast<BoxCollider&>(owner).size_)) * 0.5;
        for (int i = 0; i < 8; ++i) {
            points.push_back(world(center + half * Vec3d(i & 1 ? 1 : -1, i & 2 ? 1 : -1, i & 4 ? 1 : -1)));
        }
        box = true;
        for (int axis = 0; axis < 3; ++axis) {
            // Across the other two axes, for a box that an outer scale made slanting too.
            Vec3d normal = glm::cross(Vec3d(m[(axis + 1) % 3]), Vec3d(m[(axis + 2) % 3]));
            if (mirrored) normal = -normal;
            // Corner 7 is on the high side of all three axes and corner 0 on the low side, so
            // these two serve for all six faces.
            addPlane(normal, points[7]);
            addPlane(-normal, points[0]);
        }
    } else if (type.Is(SphereCollider::StaticType())) {
        points.push_back(world(center));
        // A sphere stays round and takes the largest scale: radius 0.5 under (1, 2, 1) becomes 1.
        radius = std::abs(double(static_cast<SphereCollider&>(owner).radius_)) *
                 std::max({scale.x, scale.y, scale.z});
    } else if (type.Is(CapsuleCollider::StaticType())) {
        auto& capsule = static_cast<CapsuleCollider&>(owner);
        int axis = int(capsule.direction_);
        radius = std::abs(double(capsule.radius_)) * std::max(scale[(axis + 1) % 3], scale[(axis + 2) % 3]);
        // The height includes the round ends. Height 2 with radius 0.5 leaves 0.5 to either side
        // of the middle; height 1 leaves nothing, and the capsule becomes a sphere. A scale of 0
        // along the axis also ends there, so the division below is never by zero.
        double half = std::abs(double(capsule.height_)) * scale[axis] / 2 - radius;
        Vec3d middle = world(center);
        if (half > 1e-6) {
            Vec3d along = Vec3d(m[axis]) / scale[axis] * half;
            points = {middle - along, middle + along};
        } else {
            points = {middle};
        }
    } else if (const TriangleShape* triangles = Triangles()) {
        if (IsHull()) {
            const Hull& hull = triangles->GetHull();
            // Kept in the hull's order, because its triangles name these points by number.
            for (const Vec3& corner : hull.corners) points.push_back(world(center + Vec3d(corner)));
            for (size_t i = 0; i + 2 < hull.triangles.size(); i += 3) {
                const Vec3d &a = points[size_t(hull.triangles[i])],
                            &b = points[size_t(hull.triangles[i + 1])],
                            &c = points[size_t(hull.triangles[i + 2])];
                Vec3d normal = glm::cross(b - a, c - a);
                addPlane(mirrored ? -normal : normal, a);
            }
        } else if (glm::determinant(m) != 0) {
            inverse = Mat4(glm::inverse(m));
            Bounds local{triangles->bounds.low + owner.center_, triangles->bounds.high + owner.center_};
            bounds = triangles->indices.empty() ? Bounds{object().Position(), object().Position()}
                                                : local.Moved(matrix);
            return;
        }
    }
    if (points.empty()) points = {world(center)};  // a mesh without triangles is a mere point
    bounds = {};
    for (const Vec3d& point : points) bounds.Add(Vec3(point));
    bounds.low -= float(radius);
    bounds.high += float(radius);
}

Vec3d ColliderState::Corner(uint32_t index) const {
    const TriangleShape& shared = *Triangles();
    return Vec3d(glm::dmat4(matrix) * glm::dvec4(Vec3d(shared.vertices[index] + owner.center_), 1));
}

void ColliderState::Triangle(int triangle, Vec3d* corners) const {
    const TriangleShape& shared = *Triangles();
    for (size_t i = 0; i < 3; ++i) corners[i] = Corner(shared.indices[size_t(triangle) * 3 + i]);
    // Swapping two corners undoes the mirroring, so the triangle faces the same way as in the
    // unmirrored mesh.
    if (mirrored) std::swap(corners[1], corners[2]);
}

// Needs the inverse that Place sets for loose triangles only. The box is turned into the mesh's
// space, so triangles a little outside it may be seen too.
void ColliderState::VisitTriangles(const Bounds& box,
                                   const std::function<void(int, const Vec3d*)>& see) const {
    const TriangleShape* shared = Triangles();
    if (!shared) return;
    Bounds local = box.Moved(inverse);
    local.low -= owner.center_ + 0.001f;
    local.high -= owner.center_ - 0.001f;
    shared->Visit(local, [&](int triangle) {
        Vec3d corners[3];
        Triangle(triangle, corners);
        see(triangle, corners);
    });
}

bool ColliderState::Overlaps(const Convex& shape, const Bounds& around) const {
    if (!points.empty()) return Overlap(shape, convex());
    bool found = false;
    VisitTriangles(around, [&](int, const Vec3d* corners) {
        found = found || Overlap(shape, {{corners, 3}, 0});
    });
    return found;
}

// The side with loose triangles searches them against the other's convex form. Two loose meshes
// never overlap.
bool ColliderState::Overlaps(const ColliderState& other) const {
    return points.empty() ? !other.points.empty() && Overlaps(other.convex(), other.bounds)
                          : other.Overlaps(convex(), bounds);
}

// The origin has to be the point MakeShape builds around: the mean of the corners, or the center
// for loose triangles. Scale is missing here because it is in the shape itself.
btTransform ColliderState::ShapeInWorld() const {
    Vec3 middle = points.empty() ? Vec3(matrix * Vec4(owner.center_, 1)) : Vec3(Middle(points));
    return btTransform(ToBullet(object().Rotation()), ToBullet(middle));
}

btTransform ColliderState::ShapeOnBody() const {
    btTransform on(ToBullet(body->object().Rotation()), ToBullet(body->object().Position()));
    return on.inverse() * ShapeInWorld();
}

// A quaternion and its negative are the same turn, hence the absolute value. The limits are a
// millimetre and about half a degree.
bool ColliderState::ShiftedOnBody() const {
    if (&object() == &body->object()) return false;
    btTransform now = ShapeOnBody();
    return now.getOrigin().distance(onBody.getOrigin()) > 1e-3f ||
           std::abs(now.getRotation().dot(onBody.getRotation())) < 1 - 1e-5f;
}

// Works from the matrix, points and radius of the last Place, so that has to run first.
void ColliderState::MakeShape() {
    Vec3 scale(glm::length(Vec3(matrix[0])), glm::length(Vec3(matrix[1])), glm::length(Vec3(matrix[2])));
    if (mirrored) scale.x = -scale.x;
    shapeScale = scale;
    // Margins near 0: things rest on each other, not a finger's breadth apart.
    constexpr float kMargin = 0.002f;
    const TypeInfo& type = owner.GetType();
    if (type.Is(BoxCollider::StaticType())) {
        Vec3 half = glm::max(glm::abs(static_cast<BoxCollider&>(owner).size_ * scale) * 0.5f, Vec3(0.001f));
        shape = std::make_unique<btBoxShape>(ToBullet(half));
        // The margin must fit into the thinnest side: a half size of 0.001 gets 0.0005.
        shape->setMargin(std::min(kMargin, std::min({half.x, half.y, half.z}) * 0.5f));
    } else if (type.Is(CapsuleCollider::StaticType()) && points.size() == 2) {
        // Bullet counts a capsule's height without the round ends, which is just the distance
        // between the two points.
        float height = float(glm::distance(points[0], points[1]));
        switch (static_cast<CapsuleCollider&>(owner).direction_) {
            case CapsuleCollider::Axis::X:
                shape = std::make_unique<btCapsuleShapeX>(float(radius), height);
                break;
            case CapsuleCollider::Axis::Y:
                shape = std::make_unique<btCapsuleShape>(float(radius), height);
                break;
            case CapsuleCollider::Axis::Z:
                shape = std::make_unique<btCapsuleShapeZ>(float(radius), height);
                break;
        }
    } else if (!IsMesh()) {
        shape = std::make_unique<btSphereShape>(std::max(float(radius), 0.001f));
    } else if (!points.empty()) {
        auto hull = std::make_unique<btConvexHullShape>();
        if (const TriangleShape* triangles = Triangles()) {
            const std::vector<Vec3>& corners = triangles->GetHull().corners;
            Vec3 middle = Middle(corners);
            // Bounds are not recalculated for each point but once, after the last.
            for (const Vec3& corner : corners) hull->addPoint(ToBullet((corner - middle) * scale), false);
        }
        if (hull->getNumPoints() == 0) hull->addPoint({0, 0, 0}, false);
        hull->recalcLocalAabb();
        hull->setMargin(kMargin);
        shape = std::move(hull);
    } else if (const TriangleShape* triangles = Triangles(); triangles && triangles->shape) {
        // Bullet's wrapper adds a scale to a tree of triangles, so colliders of different sizes
        // can use the same tree.
        shape = std::make_unique<btScaledBvhTriangleMeshShape>(triangles->shape.get(), ToBullet(scale));
        shape->setMargin(kMargin);
    } else {
        shape = std::make_unique<btEmptyShape>();
    }
    // Leads from a Bullet shape back to its collider's state.
    shape->setUserPointer(this);
}

}  // namespace engine
