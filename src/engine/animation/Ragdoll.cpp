/*
 * Turns a posed character into linked physics bodies and back. TurnOn notes the local pose of each
 * part, adds a box and a body to each, and then joins every body to the nearest one above it.
 * TurnOff destroys what was added and restores the pose. The list of added things is the only
 * record of what to remove, so whatever TurnOn adds must go into it.
 */
#include "engine/animation/Ragdoll.h"

#include "engine/World.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Joint.h"
#include "engine/physics/RigidBody.h"

namespace engine {

DESCRIBE(RagdollPart) { FIELDS(part, size, centre, mass, bend); }
DESCRIBE(Ragdoll) {
    FIELDS(parts);
    OPERATIONS(TurnOn, TurnOff, SetOn);
}

void Ragdoll::TurnOn() {
    if (on_ || parts.empty()) return;
    on_ = true;
    rests_.clear();
    for (const RagdollPart& part : parts) {
        // A missing part gets an entry too, because TurnOff matches rests to parts by index.
        rests_.push_back(part.part ? Rest{part.part->LocalPosition(), part.part->LocalRotation()} : Rest{});
    }
    // All bodies before any joint, which counts from where both of its bodies are.
    for (const RagdollPart& part : parts) {
        if (!part.part) continue;
        Ref<BoxCollider> box = part.part->Add<BoxCollider>();
        box->SetSize(part.size);
        box->SetCenter(part.centre);
        Ref<RigidBody> body = part.part->Add<RigidBody>();
        body->mass = part.mass;
        body->drag = 0.1f;
        body->angularDrag = 0.6f;
        made_.push_back(box);
        made_.push_back(body);
    }
    for (const RagdollPart& part : parts) {
        if (!part.part) continue;
        Ref<Object> above = part.part->Parent();
        Ref<RigidBody> to;
        // Climbs past objects without a body, so a hand below a bare wrist object is joined to the
        // forearm above that. The search stops at the ragdoll's own object; a part that finds
        // nothing, such as the torso, gets no joint.
        for (; above && above != object() && !to; above = above->Parent()) to = above->Get<RigidBody>();
        if (!to) continue;
        Ref<Joint> joint = part.part->Add<Joint>();
        // It counts from when it is enabled, and that was just now, without its settings.
        joint->SetEnabled(false);
        joint->kind = JointKind::Ball;
        joint->to = to;
        joint->axis = kUp;
        joint->bend = part.bend;
        joint->SetEnabled(true);
        made_.push_back(joint);
    }
}

void Ragdoll::TurnOff() {
    if (!on_) return;
    on_ = false;
    // Joints go before the bodies that they hold.
    for (size_t i = made_.size(); i-- > 0;) World::Current().DestroyNow(made_[i]);
    made_.clear();
    // The second bound matters when parts were added to the list while the ragdoll was on: they
    // have no rest to return to.
    for (size_t i = 0; i < parts.size() && i < rests_.size(); ++i) {
        if (!parts[i].part) continue;
        parts[i].part->SetLocalPosition(rests_[i].position);
        parts[i].part->SetLocalRotation(rests_[i].rotation);
    }
}

Ref<RigidBody> Ragdoll::Torso() const {
    return on_ && !parts.empty() && parts[0].part ? parts[0].part->Get<RigidBody>() : nullptr;
}

void Ragdoll::Push(Vec3 force) {
    if (Ref<RigidBody> torso = Torso()) torso->AddForce(force);
}

void Ragdoll::OnDestroyed() { made_.clear(); }

}  // namespace engine
