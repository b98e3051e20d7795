// The solid shape of an object, or with `isTrigger` a volume that notices who is inside.
//
// Without a RigidBody on its object or above it, a collider stands still; code may move it all the same, and
// the next cast or physics step sees it where it is. Several colliders may share one body. The scale of the
// object applies. Triggers report bodies, kinematic ones too, and other triggers.
#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "engine/Asset.h"
#include "engine/Component.h"
#include "engine/Space.h"

namespace engine {

class Collider;
class Mesh;
class Model;
class PhysicsMaterial;
class RigidBody;
struct ColliderState;
struct TriangleShape;

/// What OnCollisionEnter and OnCollisionExit get: always from the receiver's point of view.
struct Collision {
    RECORD(Collision);
    Ref<Collider> own;
    Ref<Collider> other;
    Vec3 point{0};             ///< deepest contact, in the world
    Vec3 normal{0};            ///< away from the other one
    Vec3 relativeVelocity{0};  ///< of the other one, before they met

    Ref<Object> OtherObject() const;   ///< that of the other's body, else that of its collider
    Ref<RigidBody> OtherBody() const;  ///< absent for what has none
};

class Collider : public Component {
    COMPONENT(Collider, Component);

  public:
    Collider();
    ~Collider() override;

    bool IsTrigger() const { return isTrigger_; }
    void SetTrigger(bool trigger);
    const Asset<PhysicsMaterial>& Material() const { return material_; }
    void SetMaterial(Asset<PhysicsMaterial> material);
    Vec3 Center() const { return center_; }  ///< of the shape, from the object
    void SetCenter(Vec3 center);

    /// The body that it belongs to, absent for one that stands still.
    Ref<RigidBody> Body() const;
    /// Its box in the world, whether it is on or not.
    Bounds WorldBounds() const;
    /// The point of the shape nearest to another; that point itself when it is inside.
    Vec3 ClosestPoint(Vec3 to) const;
    /// What is inside a trigger now, and for others the triggers that they are in. Living ones only.
    std::vector<Ref<Collider>> Inside() const;
    /// Its surface as it is now, for whoever builds on it: appends the triangles that reach into a box, three
    /// corners each. It can be asked on any thread, and when the collider has moved on.
    using Surface = std::function<void(const Bounds& box, std::vector<Vec3>& corners)>;
    Surface CurrentSurface() const;

  protected:
    void OnEnabled() override;
    void OnDisabled() override;
    void OnLoaded() override;
    void OnLayerChanged() override;
    void OnParentChanged() override;
    /// After size, center or the like changed.
    void Reshape();

    Vec3 center_{0};

  private:
    friend class Physics;
    friend struct PhysicsState;
    friend struct BodyState;
    friend class MeshCollider;
    friend struct ColliderState;
    bool isTrigger_ = false;
    Asset<PhysicsMaterial> material_;
    std::unique_ptr<ColliderState> state_;
};

class BoxCollider : public Collider {
    COMPONENT(BoxCollider, Collider);

  public:
    Vec3 Size() const { return size_; }
    void SetSize(Vec3 size);

  private:
    friend struct ColliderState;
    Vec3 size_{1};
};

class SphereCollider : public Collider {
    COMPONENT(SphereCollider, Collider);

  public:
    float Radius() const { return radius_; }
    void SetRadius(float radius);

  private:
    friend struct ColliderState;
    float radius_ = 0.5f;
};

class CapsuleCollider : public Collider {
    COMPONENT(CapsuleCollider, Collider);

  public:
    CLASS_ENUM(Axis, X, Y, Z);
    float Radius() const { return radius_; }
    void SetRadius(float radius);
    float Height() const { return height_; }  ///< from end to end; never less than a sphere
    void SetHeight(float height);
    Axis Direction() const { return direction_; }
    void SetDirection(Axis direction);

  private:
    friend struct ColliderState;
    float radius_ = 0.5f;
    float height_ = 2;
    Axis direction_ = Axis::Y;
};

/// The triangles of a model. As a trigger, or on a body that is not kinematic, it counts as its convex hull.
/// Rays and casts meet the front of a triangle only.
class MeshCollider : public Collider {
    COMPONENT(MeshCollider, Collider);

  public:
    void SetModel(Asset<Model> model);
    // These two are not taken along when the object is copied: a file names models only.
    void SetMesh(std::shared_ptr<Mesh> mesh);  ///< again after the mesh changed
    void SetTriangles(std::vector<Vec3> vertices, std::vector<uint32_t> indices);
    bool IsConvex() const { return convex_; }
    void SetConvex(bool convex);
    /// Makes them before they are needed; false when they were there.
    bool PrepareTriangles();

  private:
    friend class Collider;
    friend struct ColliderState;
    Asset<Model> model_;
    bool convex_ = false;
    std::shared_ptr<TriangleShape> triangles_;  ///< shared by all colliders of the same mesh
};

}  // namespace engine
