// Makes an object, with all colliders on it and below it, move by the laws of physics.
//
// Its object shows the pose between the last two physics steps; inside a physics step it is the exact one.
// Writing the object's position or rotation puts the body there. Velocity reads as the last step left it:
// pushes wait for the next step, where all of them add up, on top of what SetVelocity gave.
#pragma once

#include <memory>

#include "engine/Component.h"

namespace engine {

struct BodyState;

/// Force and Acceleration act for one physics step; Impulse and VelocityChange at once. The mass of the body
/// counts for Force and Impulse.
ENUM(ForceMode, Force, Impulse, VelocityChange, Acceleration);

class RigidBody : public Component {
    COMPONENT(RigidBody, Component);

  public:
    RigidBody();
    ~RigidBody() override;

    float mass = 1;             ///< kilograms
    float drag = 0;             ///< share of the speed lost each second
    float angularDrag = 0.05f;
    bool useGravity = true;
    bool interpolate = true;    ///< off: the object steps along with physics
    bool freezePositionX = false, freezePositionY = false, freezePositionZ = false;  ///< world axes
    bool freezeRotationX = false, freezeRotationY = false, freezeRotationZ = false;
    void SetUseGravity(bool use) { useGravity = use; }
    void FreezeRotation(bool freeze) { freezeRotationX = freezeRotationY = freezeRotationZ = freeze; }
    void FreezePosition(bool freeze) { freezePositionX = freezePositionY = freezePositionZ = freeze; }

    /// A kinematic body goes only where code puts it, and pushes others aside.
    bool IsKinematic() const { return isKinematic_; }
    void SetKinematic(bool kinematic);
    /// Off: its colliders touch nothing and are met by no cast.
    void SetDetectCollisions(bool detect);

    Vec3 Velocity() const;  ///< metres a second; of a kinematic body, what its last move made
    void SetVelocity(Vec3 velocity);
    Vec3 AngularVelocity() const;  ///< degrees a second about the world's axes
    Vec3 VelocityAt(Vec3 worldPoint) const;
    void AddForce(Vec3 force, ForceMode mode = ForceMode::Force);
    void AddForceAt(Vec3 force, Vec3 worldPoint, ForceMode mode = ForceMode::Force);
    /// Velocity, spin and waiting pushes become nothing.
    void Stop();

    /// Goes there in the next physics step; a kinematic body takes along what stands on it.
    void MovePosition(Vec3 position);
    void MoveRotation(const Quat& rotation);
    /// The exact pose after the last physics step, where the object shows one on the way to it.
    Vec3 Position() const;
    Quat Rotation() const;
    Vec3 CenterOfMass() const;  ///< in the world

    bool IsSleeping() const;

  protected:
    void OnEnabled() override;
    void OnDisabled() override;
    void OnParentChanged() override;

  private:
    friend struct PhysicsState;
    friend struct BodyState;
    friend struct JointState;
    bool isKinematic_ = false;
    bool detectsCollisions_ = true;
    std::unique_ptr<BodyState> state_;
};

}  // namespace engine
