// Looking for colliders: rays, casts and overlaps. They see everything where it is at that moment, moved in
// this frame or not, paused or not.
//
//     if (Hit hit = Physics::CastRay(eye, look, 4, {layer::kDefault, layer::kPickable})) Take(hit.object);
//
// A cast ignores what it starts inside, and of a mesh the surfaces that it starts in; CastSphereAll reports it, at
// distance 0. What only touches is not inside: a cast that moves into it hits at distance 0.
#pragma once

#include <memory>
#include <vector>

#include "engine/World.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Layers.h"

namespace engine {

class Joint;
class RigidBody;
struct PhysicsState;

/// Whether a query sees trigger colliders.
ENUM(Triggers, Ignore, Include);

struct Hit {
    Ref<Collider> collider;
    Ref<Object> object;    ///< the collider's own
    Ref<RigidBody> body;   ///< absent for what stands still; body->object() is the thing as a whole
    Vec3 point{0};
    Vec3 normal{0};        ///< of the contact, away from what was hit
    float distance = 0;    ///< that the ray or shape went, in metres
    int triangle = -1;     ///< of a mesh collider; -1 for others

    explicit operator bool() const { return bool(collider); }
};

class Physics : public System {
  public:
    Physics();
    ~Physics() override;

    // --- the nearest hit, or an empty one. Directions need no length of 1; one of 0 hits nothing.
    static constexpr float kFar = 10000;
    static Hit CastRay(Vec3 from, Vec3 direction, float reach = kFar, LayerMask layers = LayerMask::All(),
                       Triggers triggers = Triggers::Ignore);
    static Hit CastLine(Vec3 from, Vec3 to, LayerMask layers = LayerMask::All(), Triggers triggers = Triggers::Ignore);
    static Hit CastSphere(Vec3 from, float radius, Vec3 direction, float reach, LayerMask layers = LayerMask::All(),
                          Triggers triggers = Triggers::Ignore);
    /// `a` and `b` are the centres of its two ends.
    static Hit CastCapsule(Vec3 a, Vec3 b, float radius, Vec3 direction, float reach,
                           LayerMask layers = LayerMask::All(), Triggers triggers = Triggers::Ignore);

    // --- one hit for each collider, nearest first
    static std::vector<Hit> CastRayAll(Vec3 from, Vec3 direction, float reach = kFar,
                                       LayerMask layers = LayerMask::All(), Triggers triggers = Triggers::Ignore);
    static std::vector<Hit> CastSphereAll(Vec3 from, float radius, Vec3 direction, float reach,
                                          LayerMask layers = LayerMask::All(), Triggers triggers = Triggers::Ignore);

    // --- who is there; merely touching doesn't count
    static std::vector<Ref<Collider>> OverlapSphere(Vec3 center, float radius, LayerMask layers = LayerMask::All(),
                                                    Triggers triggers = Triggers::Ignore);
    static std::vector<Ref<Collider>> OverlapCapsule(Vec3 a, Vec3 b, float radius, LayerMask layers = LayerMask::All(),
                                                     Triggers triggers = Triggers::Ignore);
    static std::vector<Ref<Collider>> OverlapBox(Vec3 center, Vec3 size, const Quat& rotation = Quat(1, 0, 0, 0),
                                                 LayerMask layers = LayerMask::All(),
                                                 Triggers triggers = Triggers::Ignore);
    /// Whose boxes reach into this one, still or not.
    static std::vector<Ref<Collider>> InBounds(const Bounds& bounds, LayerMask layers = LayerMask::All(),
                                               Triggers triggers = Triggers::Ignore);
    /// Where solid colliders without a body came, went or moved since the last call: navigation asks each frame.
    static std::vector<Bounds> TakeStillChanges();

    /// All that touches the object's solid colliders, or those of its body, since the last physics step. For
    /// what lasts; OnCollisionEnter and OnCollisionExit tell when it begins and ends.
    static std::vector<Collision> Collisions(const Ref<Object>& object);

    static Vec3 Gravity();  ///< metres a second squared

    void BeginFrame() override;
    void FixedStep() override;
    void BeforeUpdates() override;
    void AfterUpdates() override;
    void EndFrame() override;

  private:
    friend class Collider;
    friend class RigidBody;
    friend class Joint;
    friend struct PhysicsState;
    std::unique_ptr<PhysicsState> state_;
    static void Deliver(const Ref<Collider>& to, const Ref<Collider>& other, bool enter);
    static void Deliver(const Collision& collision, bool enter);
};

}  // namespace engine
