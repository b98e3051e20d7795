#include "engine/physics/Joint.h"

#include <algorithm>
#include <glm/trigonometric.hpp>

#include "engine/physics/PhysicsState.h"

namespace engine {

DESCRIBE(Joint) {
    FIELDS(kind, to, anchor, axis, bend, twist, minAngle, maxAngle, collide);
}

Joint::Joint() : state_(std::make_unique<JointState>(*this)) {}
Joint::~Joint() = default;

void Joint::OnEnabled() {
    if (PhysicsState::current) PhysicsState::current->joints.push_back(state_.get());
}

void Joint::OnDisabled() {
    PhysicsState* physics = PhysicsState::current;
    if (!physics) return;
    std::erase(physics->joints, state_.get());
    if (!state_->constraint) return;
    // What it held up falls.
    state_->constraint->getRigidBodyA().activate(true);
    if (state_->to) state_->constraint->getRigidBodyB().activate(true);
    physics->bullet.removeConstraint(state_->constraint.get());
    state_->constraint = nullptr;
}

void JointState::Build() {
    if (constraint) return;
    Ref<RigidBody> own = owner.Get<RigidBody>();
    if (!own || !own->state_->bullet) return;
    // A joint whose other end is gone holds nothing.
    if (owner.to.WasDestroyed()) return;
    BodyState& a = *own->state_;
    BodyState* b = owner.to ? owner.to->state_.get() : nullptr;
    if (b == &a || (b && !b->bullet)) return;

    // The anchor with its x along the axis, seen from both bodies as they are now. Limits count from here, so
    // a body that is built anew keeps the place that it had at first.
    if (!anchorOnA) {
        Vec3 point = owner.object()->ToWorld(owner.anchor);
        Vec3 along = owner.object()->DirectionToWorld(Normalized(owner.axis));
        if (along == Vec3(0)) along = kRight;
        // LookRotation turns z along it; the rest turns x there.
        Quat rotation = LookRotation(along, std::abs(along.y) > 0.9f ? kRight : kUp) * FromEuler({0, -90, 0});
        btTransform anchor(ToBullet(rotation), ToBullet(point));
        auto poseOf = [](BodyState& body) {
            return btTransform(ToBullet(body.rotation), ToBullet(body.position));
        };
        anchorOnA = poseOf(a).inverse() * anchor;
        anchorOnB = b ? poseOf(*b).inverse() * anchor : anchor;
    }
    btTransform onA = a.frame.inverse() * *anchorOnA;
    btTransform onB = b ? b->frame.inverse() * anchorOnB : anchorOnB;
    btRigidBody& bodyA = *a.bullet;
    btRigidBody& bodyB = b ? *b->bullet : btTypedConstraint::getFixedBody();

    switch (owner.kind) {
        case JointKind::Fixed:
            constraint = std::make_unique<btFixedConstraint>(bodyA, bodyB, onA, onB);
            break;
        case JointKind::Point:
            constraint =
                std::make_unique<btPoint2PointConstraint>(bodyA, bodyB, onA.getOrigin(), onB.getOrigin());
            break;
        case JointKind::Ball: {
            auto cone = std::make_unique<btConeTwistConstraint>(bodyA, bodyB, onA, onB);
            float bend = glm::radians(owner.bend);
            cone->setLimit(bend, bend, glm::radians(owner.twist));
            constraint = std::move(cone);
            break;
        }
        case JointKind::Hinge: {
            // Bullet's hinges turn about z.
            btTransform turn(ToBullet(FromEuler({0, 90, 0})), {0, 0, 0});
            auto hinge = std::make_unique<btHingeConstraint>(bodyA, bodyB, onA * turn, onB * turn);
            if (owner.maxAngle - owner.minAngle < 360) {
                hinge->setLimit(glm::radians(owner.minAngle), glm::radians(owner.maxAngle));
            }
            constraint = std::move(hinge);
            break;
        }
    }
    to = b != nullptr;
    constraint->setUserConstraintPtr(this);
    PhysicsState::current->bullet.addConstraint(constraint.get(), !owner.collide);
}

}  // namespace engine
