// The insides of physics. For the physics folder only.
//
// Two worlds lie side by side. Queries and triggers work on `solids` and `triggers`, two trees that hold every
// collider exactly where its object is. Bullet holds the solid ones once more, as bodies and as things that
// stand still, and moves the bodies.
#pragma once

#include <map>
#include <memory>
#include <optional>
#include <vector>

#include <btBulletDynamicsCommon.h>

#include "engine/physics/Convex.h"
#include "engine/physics/Joint.h"
#include "engine/physics/Physics.h"
#include "engine/physics/RigidBody.h"
#include "engine/physics/TriangleShape.h"

namespace engine {

inline btVector3 ToBullet(Vec3 v) { return {v.x, v.y, v.z}; }
inline btQuaternion ToBullet(const Quat& q) { return {q.x, q.y, q.z, q.w}; }
inline Vec3 FromBullet(const btVector3& v) { return {v.x(), v.y(), v.z()}; }
inline Quat FromBullet(const btQuaternion& q) { return {q.w(), q.x(), q.y(), q.z()}; }

struct BodyState;

struct ColliderState {
    explicit ColliderState(Collider& collider) : owner(collider) {}

    Collider& owner;
    BodyState* body = nullptr;
    bool on = false;          ///< enabled on an active object
    bool listed = false;      ///< waits in PhysicsState::changed
    bool reshape = true;      ///< size or the like changed
    bool reattach = true;     ///< may belong to another body now
    bool touchStale = false;  ///< waits in PhysicsState::touchStale
    bool fresh = false;       ///< a trigger switched on since the last contact pass

    // --- where and what it is, in the world
    std::vector<Vec3d> points;  ///< of its convex shape; empty for bare triangles
    double radius = 0;
    bool box = false;
    std::vector<glm::dvec4> planes;  ///< of shapes without a radius
    Mat4 matrix{1}, inverse{1};      ///< of bare triangles
    bool mirrored = false;
    Bounds bounds;

    btDbvtNode* leaf = nullptr;
    btDbvt* tree = nullptr;
    /// Triggers that it is in, or who is in this trigger. Always on both sides.
    std::vector<ColliderState*> touching;

    // --- in Bullet
    std::unique_ptr<btCollisionShape> shape;
    std::unique_ptr<btCollisionObject> still;  ///< for one without a body
    Vec3 shapeScale{0};
    btTransform onBody = btTransform::getIdentity();  ///< of its shape against the body's object, when built
    int layer = 0;                                    ///< that Bullet knows of
    int serial = 0;

    Object& object() const { return *owner.object(); }
    Convex convex() const { return {points, radius, box}; }
    bool IsMesh() const;
    bool IsHull() const;
    const TriangleShape* Triangles() const;
    /// Finds points, planes and bounds anew from the object's place.
    void Place();
    /// The Bullet shape, and where its middle is on the object; scale included.
    void MakeShape();
    btTransform ShapeInWorld() const;
    btTransform ShapeOnBody() const;
    bool ShiftedOnBody() const;  ///< it moved against its body since that was built
    Vec3d Corner(uint32_t index) const;
    void Triangle(int triangle, Vec3d* corners) const;  ///< in the world, front turned outwards
    void VisitTriangles(const Bounds& box, const std::function<void(int triangle, const Vec3d* corners)>& see) const;
    bool Overlaps(const ColliderState& other) const;
    bool Overlaps(const Convex& shape, const Bounds& around) const;
};

struct BodyState {
    explicit BodyState(RigidBody& body) : owner(body) {}

    RigidBody& owner;
    bool on = false;
    bool rebuild = true;  ///< its Bullet body no longer fits its colliders or settings
    bool moved = true;    ///< its object moved, perhaps by our own hand
    int depth = 0;        ///< in the tree of objects
    bool below = false;   ///< hangs under another body
    std::vector<ColliderState*> colliders;

    // --- the exact pose of the object, after the last step and before it
    Vec3 position{0}, positionBefore{0};
    Quat rotation{1, 0, 0, 0}, rotationBefore{1, 0, 0, 0};
    // --- what its object was last set to, as read back; another value there is a wish of the game
    Vec3 shownPosition{0};
    Quat shownRotation{1, 0, 0, 0};
    bool between = false;  ///< shows a pose between two steps

    Vec3 velocity{0}, spin{0};  ///< spin in radians a second
    Vec3 velocityBefore{0}, spinBefore{0};
    bool pushed = false;        ///< any of the following, or velocity and spin, were set
    Vec3 push{0};               ///< change of velocity that waits for the next step
    Vec3 turnImpulse{0};
    std::optional<Vec3> targetPosition;
    std::optional<Quat> targetRotation;

    std::unique_ptr<btRigidBody> bullet;
    std::unique_ptr<btCompoundShape> compound;
    btTransform frame = btTransform::getIdentity();  ///< of the Bullet body on the object: its centre of mass
    uint32_t layers = 0;                             ///< of its solid colliders
    float mass = 1;                                  ///< that it was built with

    Object& object() const { return *owner.object(); }
    bool IsDynamic() const { return on && !owner.isKinematic_; }
    /// Takes over what the game wrote to the object's place.
    void Adopt();
    void Show(Vec3 position, const Quat& rotation);
    void Build();
    void Unbuild();
    void BeforeStep(float delta, Vec3 gravity);
    void AfterStep();
    /// Bullet lets thin things slip through walls edge first: their middle never passes a surface.
    void StayOnThisSide();
    void PutBullet(bool jump);
    void Wake();
    Vec3 Middle() const;  ///< centre of mass in the world
};

struct JointState {
    explicit JointState(Joint& joint) : owner(joint) {}

    Joint& owner;
    std::unique_ptr<btTypedConstraint> constraint;  ///< null while one of its bodies is missing
    std::optional<btTransform> anchorOnA;           ///< against the objects of the bodies
    btTransform anchorOnB = btTransform::getIdentity();
    bool to = false;  ///< it holds to a body, not to the world

    void Build();
};

struct PhysicsState {
    PhysicsState();
    ~PhysicsState();
    static PhysicsState* current;  ///< of the present world, null without one

    btDbvt solids, triggers;
    std::vector<Object*> moves;           ///< see Object::ReportMoves
    std::vector<ColliderState*> changed;
    std::vector<Bounds> stillChanges;      ///< see Physics::TakeStillChanges
    std::vector<ColliderState*> touchStale;
    std::vector<ColliderState*> bySerial;  ///< null for free places
    std::vector<int> freeSerials;
    std::vector<BodyState*> bodies;        ///< outer ones before those below them
    bool bodiesUnsorted = false;
    std::vector<JointState*> joints;
    std::map<const Mesh*, std::weak_ptr<TriangleShape>> shapes;
    uint32_t layerTouches[32];
    Vec3 gravity{0, -9.81f, 0};

    btDefaultCollisionConfiguration configuration;
    btCollisionDispatcher dispatcher{&configuration};
    btDbvtBroadphase broadphase;
    btSequentialImpulseConstraintSolver solver;
    btDiscreteDynamicsWorld bullet{&dispatcher, &broadphase, &solver, &configuration};

    // --- solid contacts, by the serials of both colliders, the lower first
    struct Contact {
        Ref<Collider> a, b;
        Vec3 point{0}, normal{0}, velocity{0};  ///< normal from b to a; velocity of b against a
        float distance = 0;
        bool seen = false;
        Collision For(bool first) const;
    };
    std::map<std::pair<int, int>, Contact> contacts;

    struct Event {
        Ref<Collider> to, other;
        bool enter;
    };
    std::vector<Event> exitsToTell;              ///< of triggers whose visitor was switched off
    std::vector<Collision> contactExitsToTell;

    bool LayersTouch(int a, int b) const { return layerTouches[a & 31] >> (b & 31) & 1; }

    void Watch(Object& object);
    void Unwatch(Object& object);
    void Add(Collider& collider);
    void Remove(Collider& collider);
    void Add(RigidBody& body);
    void Remove(RigidBody& body);
    /// Destroyed things get their last callbacks at the end of the frame, but no step may feel them any more.
    void DropDestroyed();
    void MarkChanged(ColliderState& collider);
    void MarkTouch(ColliderState& collider);
    /// All colliders on the object and below may belong to another body now.
    void Reattach(Object& object);
    void WakeAround(const Bounds& bounds);

    /// Brings everything that moved or changed to where it belongs. Costs nothing when nothing did.
    void Sync();
    void TakeMoves();
    void Update(ColliderState& collider);
    void Attach(ColliderState& collider);
    void Leave(ColliderState& collider);  ///< Bullet and the trees
    void SortBodies();

    void Step();
    void FindContacts();
    /// Finds who entered and left triggers, and tells them. `onlyFresh`: triggers just switched on.
    void TriggerPass(bool onlyFresh);
    bool Notices(const ColliderState& a, const ColliderState& b) const;
};

}  // namespace engine
