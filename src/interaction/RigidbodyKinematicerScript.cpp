/*
 * Keeps a list of the pickable bodies inside its trigger volume and lets them fall when their
 * support goes. The list fills and empties through the trigger callbacks; picking up the furniture
 * above it in the hierarchy, or disabling this component, releases what is listed.
 */
#include "interaction/RigidbodyKinematicerScript.h"

#include "engine/physics/Collider.h"
#include "engine/physics/Layers.h"
#include "engine/physics/RigidBody.h"
#include "interaction/PickablesScript.h"
#include "interaction/building/BuildItem.h"

DESCRIBE(RigidbodyKinematicerScript) {
    OPERATIONS(MakeAllRBNonKinematic);
}

void RigidbodyKinematicerScript::OnStarted() {
    if (Ref<PickablesScript> table = object()->GetInParents<PickablesScript>()) {
        table->onItemPickedUp.Add(this, &RigidbodyKinematicerScript::MakeAllRBNonKinematic);
    }
}

void RigidbodyKinematicerScript::OnTriggerEnter(Ref<Collider> other) {
    Ref<RigidBody> body = other->Get<RigidBody>();
    if (other->object()->Layer() != layer::kPickable || !body) return;
    if (std::find(rbList.begin(), rbList.end(), body) == rbList.end()) rbList.push_back(body);
}

// A thing that is picked up may already be on the held layer when it leaves, so both layers count
// here.
void RigidbodyKinematicerScript::OnTriggerExit(Ref<Collider> other) {
    int left = other->object()->Layer();
    if (left != layer::kPickable && left != layer::kHeld) return;
    std::erase_if(rbList, [&](const Ref<RigidBody>& body) { return !body || body->object() == other->object(); });
}

void RigidbodyKinematicerScript::MakeAllRBNonKinematic() {
    // The list is emptied before any body is released, so callbacks can't disturb the loop and a
    // second call finds nothing to do.
    for (const Ref<RigidBody>& body : std::exchange(rbList, {})) {
        Ref<PickablesScript> thing = body ? body->Get<PickablesScript>() : nullptr;
        if (!thing) continue;
        const bool hangsOnTheWall = thing->itemToPlace && thing->itemToPlace->isWallObject;  // just above the table
        if (!hangsOnTheWall) body->SetKinematic(false);
    }
}
