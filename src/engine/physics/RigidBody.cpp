/*
 * Carries each body's pose and speed between the game's objects and Bullet. The setters mostly
 * note wishes in BodyState: a velocity, pushes that add up, a target pose, a need to rebuild. In a
 * physics step Adopt takes over what was written to the object, BeforeStep hands wishes and forces
 * to Bullet, AfterStep reads the result back, and StayOnThisSide undoes a slip through a wall.
 * BodyState holds the pose of the object, Bullet that of the centre of mass; `frame` leads from
 * one to the other.
 */
#include "engine/physics/RigidBody.h"

#include <algorithm>
#include <glm/trigonometric.hpp>

#include "engine/Time.h"
#include "engine/physics/LayerTable.h"
#include "engine/physics/Physics.h"
#include "engine/physics/PhysicsState.h"

namespace engine {

DESCRIBE(RigidBody) {
    FIELDS(mass, drag, angularDrag, useGravity, interpolate, freezePositionX, freezePositionY,
           freezePositionZ, freezeRotationX, freezeRotationY, freezeRotationZ);
    FIELD_AS(isKinematic_, "isKinematic");
    FIELD_AS(detectsCollisions_, "detectsCollisions");
    OPERATIONS(SetKinematic, SetUseGravity, SetDetectCollisions, FreezeRotation, FreezePosition, SetVelocity,
               Stop);
}

RigidBody::RigidBody() : state_(std::make_unique<BodyState>(*this)) {}
RigidBody::~RigidBody() = default;

void RigidBody::OnEnabled() {
    if (PhysicsState::current) PhysicsState::current->Add(*this);
}
void RigidBody::OnDisabled() {
    if (PhysicsState::current) PhysicsState::current->Remove(*this);
}
// A new parent may change how deep the body hangs, and `bodies` must run from outer to inner. The
// order is only marked as stale here; Step sorts before it walks the list.
void RigidBody::OnParentChanged() {
    if (state_->on) PhysicsState::current->bodiesUnsorted = true;
}

void RigidBody::SetKinematic(bool kinematic) {
    if (kinematic == isKinematic_) return;
    isKinematic_ = kinematic;
    Stop();
    state_->targetPosition.reset();
    state_->targetRotation.reset();
    state_->rebuild = true;
    // Meshes become hulls, or triangles again.
    for (ColliderState* collider : state_->colliders) {
        // Without this mark Build would keep the old shape, since it calls MakeShape only for a
        // collider that is marked or has none.
        if (collider->IsMesh()) collider->reshape = true;
        PhysicsState::current->MarkChanged(*collider);
    }
}

void RigidBody::SetDetectCollisions(bool detect) {
    if (detect == detectsCollisions_) return;
    detectsCollisions_ = detect;
    // The body stays in Bullet and keeps moving: Build just leaves all its colliders out, which
    // gives it an empty shape.
    state_->rebuild = true;
    for (ColliderState* collider : state_->colliders) PhysicsState::current->MarkChanged(*collider);
}

Vec3 RigidBody::Velocity() const {
    return state_->velocity;
}
void RigidBody::SetVelocity(Vec3 velocity) {
    // The velocity of a kinematic body is worked out from its moves in BeforeStep, so a value set
    // here would be overwritten.
    if (isKinematic_) return;
    state_->velocity = velocity;
    state_->pushed = true;
}
Vec3 RigidBody::AngularVelocity() const {
    return glm::degrees(state_->spin);
}
Vec3 RigidBody::VelocityAt(Vec3 worldPoint) const {
    // Spin adds speed across the arm from the centre of mass. With a spin of (0, 2, 0) and a point
    // 3 m along x from the middle, the cross product adds (0, 0, -6).
    return state_->velocity + glm::cross(state_->spin, worldPoint - state_->Middle());
}

/// What a push of that kind changes the velocity by.
static Vec3 VelocityChange(Vec3 force, ForceMode mode, float mass) {
    // With a mass of 2, an Impulse of 10 gives 5, a Force of 10 gives 5 times kFixedDelta, and a
    // VelocityChange of 10 stays 10.
    switch (mode) {
        case ForceMode::Force:
            return force * Time::kFixedDelta / mass;
        case ForceMode::Acceleration:
            return force * Time::kFixedDelta;
        case ForceMode::Impulse:
            return force / mass;
        default:
            return force;
    }
}

void RigidBody::AddForce(Vec3 force, ForceMode mode) {
    if (isKinematic_) return;
    // The lower limit keeps a mass of zero from dividing by zero. The push waits apart from
    // `velocity`, so Velocity() does not show it until BeforeStep has added it.
    state_->push += VelocityChange(force, mode, std::max(mass, 1e-4f));
    state_->pushed = true;
}
void RigidBody::AddForceAt(Vec3 force, Vec3 worldPoint, ForceMode mode) {
    if (isKinematic_) return;
    Vec3 change = VelocityChange(force, mode, std::max(mass, 1e-4f));
    state_->push += change;
    // Times the mass, the change of velocity is an impulse again, whatever the mode was. Its arm
    // about the centre of mass makes the turning impulse that BeforeStep sends through the inverse
    // inertia.
    state_->turnImpulse += glm::cross(worldPoint - state_->Middle(), change * mass);
    state_->pushed = true;
}
// Works on kinematic bodies too, unlike the other setters of speed; SetKinematic calls it when the
// body may already count as one.
void RigidBody::Stop() {
    state_->velocity = state_->spin = state_->push = state_->turnImpulse = Vec3(0);
    state_->pushed = true;
}

void RigidBody::MovePosition(Vec3 position) {
    // A later call before the next step replaces this target; targets don't add up as pushes do.
    state_->targetPosition = position;
}
void RigidBody::MoveRotation(const Quat& rotation) {
    state_->targetRotation = glm::normalize(rotation);
}

Vec3 RigidBody::Position() const {
    if (!state_->on) return object()->Position();
    // Adopt returns at once unless `moved` is set, so the reported moves have to be taken in
    // first.
    PhysicsState::current->TakeMoves();
    state_->Adopt();
    return state_->position;
}
Quat RigidBody::Rotation() const {
    if (!state_->on) return object()->Rotation();
    PhysicsState::current->TakeMoves();
    state_->Adopt();
    return state_->rotation;
}
Vec3 RigidBody::CenterOfMass() const {
    return state_->Middle();
}
bool RigidBody::IsSleeping() const {
    // A waiting push counts as being awake, although Bullet's body is only activated in the next
    // BeforeStep.
    return state_->bullet && !state_->pushed && !state_->bullet->isActive();
}

// --- the insides

void BodyState::Wake() {
    // `true` forces it: without that, Bullet's activate passes over kinematic bodies.
    if (bullet) bullet->activate(true);
}

// The centre of mass is known only once the body is built, so a const question may have to build
// it. Sync and Adopt come first, so that colliders and pose are current by then. A body that is
// off answers with its object's position.
Vec3 BodyState::Middle() const {
    if (!on) return owner.object()->Position();
    PhysicsState::current->Sync();
    auto& self = const_cast<BodyState&>(*this);
    self.Adopt();
    if (rebuild) self.Build();
    return position + rotation * FromBullet(frame.getOrigin());
}

void BodyState::Adopt() {
    if (!moved) return;
    moved = false;
    Vec3 newPosition = object().Position();
    // The comparison is with what the object was last set to, not with `position`: between two
    // steps the object may show another pose than the exact one, and that must not count as
    // written by the game. The slack grows with the distance from the origin: 0.00001 there, about
    // 0.002 at 1000 m.
    Quat newRotation = object().Rotation();
    // What a parent's matrix rounds off is no wish.
    float slack = 1e-5f + 2e-6f * glm::length(newPosition);
    bool put = glm::distance(newPosition, shownPosition) > slack;
    // The dot product hardly drops for small turns: at 0.0001 radians it loses about 1e-9, too
    // little for a float, while the components differ by 0.00005 and pass the second test.
    bool turned =
        std::abs(glm::dot(newRotation, shownRotation)) < 1 - 1e-7f ||
        glm::length(Vec4(newRotation.x, newRotation.y, newRotation.z, newRotation.w) -
                    Vec4(shownRotation.x, shownRotation.y, shownRotation.z, shownRotation.w)) > 1e-6f;
    if (!put && !turned) return;
    // Only the part that was written is replaced. Turning an object that shows a pose between two
    // steps thus leaves the exact position alone.
    if (put) position = positionBefore = shownPosition = newPosition;
    if (turned) rotation = rotationBefore = shownRotation = newRotation;
    PutBullet(true);
}

void BodyState::Show(Vec3 at, const Quat& turned) {
    object().SetPose(at, turned);
    // Read back, not copied from the arguments, so that rounding on the way through the object
    // does not look like a write to Adopt.
    shownPosition = object().Position();
    shownRotation = object().Rotation();
}

// Sends a ray from the centre of mass before the step to the one after it, and sets the body back
// in front of a still or kinematic surface that it crossed. Say it went from x = -1 to 0.2 through
// a wall at 0 with normal (-1, 0, 0): `place` is at -0.01, so the position shifts by -0.21, and a
// velocity of 3 along x becomes 0.
void BodyState::StayOnThisSide() {
    constexpr float kApart = 0.01f;  // metres from the surface, afterwards
    if (!IsDynamic() || !bullet || !bullet->isActive() || layers == 0) return;
    Vec3 before = positionBefore + rotationBefore * FromBullet(frame.getOrigin()), after = Middle();
    if (before == after) return;
    uint32_t touched = 0;
    for (int layer = 0; layer < 32; ++layer) {
        if (layers >> layer & 1) touched |= LayerTable::Get().Touches(layer);
    }
    auto surfaceOnTheWayTo = [&](Vec3 place) -> Hit {
        for (const Hit& hit : Physics::CastRayAll(before, place - before, glm::distance(before, place), LayerMask::FromBits(touched))) {
            if (!hit.body || hit.body->IsKinematic()) return hit;  // not itself, nor what gives way
        }
        return {};
    };
    Hit wall = surfaceOnTheWayTo(after);
    if (!wall) return;
    Vec3 place = wall.point + wall.normal * kApart;
    // The spot in front of one wall may lie behind another, so the way there is tested as well;
    // the middle before the step is the fallback.
    if (surfaceOnTheWayTo(place)) place = before;  // in a corner
    position += place - after;
    // The min leaves speed away from the wall and along it untouched; only the part that goes into
    // it is taken out.
    velocity -= wall.normal * std::min(0.f, glm::dot(velocity, wall.normal));
    PutBullet(true);
    bullet->setLinearVelocity(ToBullet(velocity));
    Show(position, rotation);
}

void BodyState::PutBullet(bool jump) {
    if (!bullet) return;
    btTransform pose = btTransform(ToBullet(rotation), ToBullet(position)) * frame;
    // A jump sets the interpolation pose as well. Bullet derives a kinematic body's speed from the
    // difference between the two poses, and a jump must not make any.
    if (jump) {
        btVector3 speed = bullet->getLinearVelocity(), spinning = bullet->getAngularVelocity();
        bullet->setCenterOfMassTransform(pose);
        bullet->setInterpolationWorldTransform(pose);
        bullet->setLinearVelocity(speed);
        bullet->setAngularVelocity(spinning);
    } else {
        bullet->setWorldTransform(pose);  // Bullet takes the way from the last pose for its speed
    }
    bullet->activate(true);
}

void BodyState::Unbuild() {
    rebuild = true;
    if (!bullet) return;
    // Constraints point at the body, so they go before it does. removeConstraint also strikes each
    // one off the body's list, which is why index 0 is a new one every time. Step builds the
    // joints anew after all bodies.
    while (bullet->getNumConstraintRefs() > 0) {
        btTypedConstraint* constraint = bullet->getConstraintRef(0);
        PhysicsState::current->bullet.removeConstraint(constraint);
        static_cast<JointState*>(constraint->getUserConstraintPtr())->constraint.reset();
    }
    PhysicsState::current->bullet.removeRigidBody(bullet.get());
    // The body goes before the compound shape that it points to.
    bullet = nullptr;
    compound = nullptr;
}

// Makes the Bullet body anew from the solid colliders and the current settings. Velocity and spin
// live in BodyState and survive this; pose and shape offsets are worked out again.
void BodyState::Build() {
    Unbuild();
    rebuild = false;
    std::vector<ColliderState*> solid;
    for (ColliderState* collider : colliders) {
        if (!collider->owner.isTrigger_ && owner.detectsCollisions_) solid.push_back(collider);
    }
    layers = 0;
    frame.setIdentity();
    btVector3 middle(0, 0, 0);
    float volume = 0;
    for (ColliderState* collider : solid) {
        if (collider->reshape || !collider->shape) collider->MakeShape();
        collider->reshape = false;
        collider->onBody = collider->ShapeOnBody();
        layers |= 1u << collider->layer;
        btVector3 low, high;
        collider->shape->getAabb(btTransform::getIdentity(), low, high);
        btVector3 size = high - low;
        // Each collider weighs as much as its bounding box is large. Volumes of 1 at x = 0 and 3
        // at x = 4 put the middle at 12 / 4 = 3. The lower limit lets a flat shape count and keeps
        // the sum above zero.
        float share = std::max(size.x() * size.y() * size.z(), 1e-9f);
        middle += collider->onBody.getOrigin() * share;
        volume += share;
    }
    btCollisionShape* shape;
    // A single collider needs no compound, and `frame` then takes over its rotation too. It
    // matters further down: a compound is not convex to Bullet, so only a lone convex shape gets
    // the sweep against tunnelling.
    if (solid.size() == 1) {
        shape = solid[0]->shape.get();
        frame = solid[0]->onBody;
    } else {
        compound = std::make_unique<btCompoundShape>();
        if (volume > 0) frame.setOrigin(middle / volume);
        for (ColliderState* collider : solid) {
            compound->addChildShape(frame.inverse() * collider->onBody, collider->shape.get());
        }
        shape = compound.get();
    }

    bool dynamic = IsDynamic();
    mass = std::max(owner.mass, 1e-4f);
    btVector3 inertia(0.1f * mass, 0.1f * mass, 0.1f * mass);
    if (dynamic && !solid.empty()) {
        shape->calculateLocalInertia(mass, inertia);
        // Thin things would spin about their long axis without end.
        float least = 0.1f * inertia[inertia.maxAxis()];
        // A rod with an inertia of (0.01, 1, 1) has a least value of 0.1 and becomes (0.1, 1, 1).
        inertia.setMax({least, least, least});
    }
    // There is no motion state: PutBullet and AfterStep carry the poses by hand. A mass of 0 is
    // how Bullet knows a body that no force moves.
    btRigidBody::btRigidBodyConstructionInfo info(dynamic ? mass : 0, nullptr, shape,
                                                  dynamic ? inertia : btVector3(0, 0, 0));
    info.m_startWorldTransform = btTransform(ToBullet(rotation), ToBullet(position)) * frame;
    info.m_linearSleepingThreshold = 0.1f;
    info.m_angularSleepingThreshold = 0.2f;
    bullet = std::make_unique<btRigidBody>(info);
    // Bullet calls its contact-added callback only where one of the two objects has this flag.
    int flags = btCollisionObject::CF_CUSTOM_MATERIAL_CALLBACK;
    if (!dynamic) flags |= btCollisionObject::CF_KINEMATIC_OBJECT;
    bullet->setCollisionFlags(flags);
    bullet->setUserPointer(this);
    bullet->setUserIndex(int(layers));
    if (dynamic && shape->isConvex()) {
        // A thrown cup must not pass through the wall.
        btVector3 low, high;
        shape->getAabb(btTransform::getIdentity(), low, high);
        btVector3 half = (high - low) * 0.5f;
        // Bounds of 0.2 by 0.1 by 0.4 give a `thin` of 0.05: a step longer than that is swept,
        // with a sphere of radius 0.025.
        float thin = half[half.minAxis()];
        bullet->setCcdMotionThreshold(thin);
        bullet->setCcdSweptSphereRadius(thin * 0.5f);
    }
    PhysicsState::current->bullet.addRigidBody(bullet.get());
    bullet->setLinearVelocity(ToBullet(velocity));
    bullet->setAngularVelocity(ToBullet(spin));
}

/// 1 along free axes, 0 along frozen ones.
static Vec3 Free(bool x, bool y, bool z) {
    return {x ? 0 : 1, y ? 0 : 1, z ? 0 : 1};
}

void BodyState::BeforeStep(float delta, Vec3 gravity) {
    // `mass` is a plain field that nobody announces, so a change is found by comparing it with the
    // mass of the last build. This must come first, as the code below uses `bullet` unchecked.
    if (rebuild || (IsDynamic() && mass != std::max(owner.mass, 1e-4f))) Build();
    positionBefore = position;
    rotationBefore = rotation;
    bool sent = targetPosition || targetRotation;
    if (targetPosition) position = *targetPosition;
    if (targetRotation) rotation = *targetRotation;
    targetPosition.reset();
    targetRotation.reset();

    if (!IsDynamic()) {
        velocity = spin = Vec3(0);
        if (!sent) return;
        PutBullet(false);
        btVector3 speed, turning;
        // PutBullet(false) left the old pose in the interpolation transform, so the difference is
        // this step's way: 0.1 m in 0.02 s reads as 5 m/s. In a step without a target the velocity
        // falls back to zero.
        btTransformUtil::calculateVelocity(bullet->getInterpolationWorldTransform(),
                                           bullet->getWorldTransform(), delta, speed, turning);
        velocity = FromBullet(speed);
        spin = FromBullet(turning);
        return;
    }
    // A dynamic body is set there as a jump: it keeps its velocity and gains none from the way.
    if (sent) PutBullet(true);
    if (pushed) {
        bullet->activate(true);
        btVector3 fromImpulse = bullet->getInvInertiaTensorWorld() * ToBullet(turnImpulse);
        velocity += push;
        spin += FromBullet(fromImpulse);
        push = turnImpulse = Vec3(0);
        pushed = false;
    }
    // Taken with the pushes in but before gravity and the solver; FindContacts reports the speed
    // of an impact from these.
    velocityBefore = velocity;
    spinBefore = spin;
    if (!bullet->isActive()) return;
    if (owner.useGravity) velocity += gravity * delta;
    // The limit keeps strong drag from turning the motion round: a drag of 60 over 0.02 s would
    // give a factor of -0.2.
    velocity *= std::max(0.f, 1 - owner.drag * delta);
    spin *= std::max(0.f, 1 - owner.angularDrag * delta);
    Vec3 free = Free(owner.freezePositionX, owner.freezePositionY, owner.freezePositionZ);
    Vec3 freeTurn = Free(owner.freezeRotationX, owner.freezeRotationY, owner.freezeRotationZ);
    // The factors keep the solver from pushing along frozen axes; the products below take out the
    // speed that is already there.
    bullet->setLinearFactor(ToBullet(free));
    bullet->setAngularFactor(ToBullet(freeTurn));
    bullet->setLinearVelocity(ToBullet(velocity * free));
    bullet->setAngularVelocity(ToBullet(spin * freeTurn));
}

void BodyState::AfterStep() {
    if (!IsDynamic()) {
        if (position != positionBefore || rotation != rotationBefore) {
            Show(position, rotation);
        } else if (bullet->isActive()) {
            // PutBullet woke it, and an awake kinematic body keeps waking whatever touches it. Put
            // to sleep, it lets things resting on it fall asleep too.
            bullet->forceActivationState(ISLAND_SLEEPING);
        }
        return;
    }
    if (bullet->isActive()) {
        btTransform pose = bullet->getWorldTransform() * frame.inverse();
        position = FromBullet(pose.getOrigin());
        // A body that can't turn keeps its rotation to the last digit.
        if (!(owner.freezeRotationX && owner.freezeRotationY && owner.freezeRotationZ)) {
            rotation = glm::normalize(FromBullet(pose.getRotation()));
        }
        velocity = FromBullet(bullet->getLinearVelocity());
        spin = FromBullet(bullet->getAngularVelocity());
    } else {
        velocity = spin = Vec3(0);
    }
    // An outer body comes earlier in `bodies` and may just have dragged this object along, so a
    // body below another is set again even when it did not move itself.
    if (below || position != positionBefore || rotation != rotationBefore) Show(position, rotation);
}

}  // namespace engine
