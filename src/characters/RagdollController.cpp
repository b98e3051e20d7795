/*
 * Switches the Ragdoll below the object on or off and, when switching on with a source given,
 * pushes it away from there; without a Ragdoll nothing happens.
 */
#include "characters/RagdollController.h"

#include "engine/animation/Ragdoll.h"

DESCRIBE(RagdollController) {}

void RagdollController::SetRagdoll(bool value, const Ref<Object>& forceSource, float forceValue) {
    Ref<Ragdoll> doll = object()->GetInChildren<Ragdoll>();
    if (!doll) return;
    doll->SetOn(value);
    if (value && forceSource) doll->Push(RagdollForceDirection(forceSource, forceValue));
}

Vec3 RagdollController::RagdollForceDirection(const Ref<Object>& forceSource, float force) const {
    // Not normalized: 2 metres away with force 5 gives a push of 10.
    return (object()->Position() - forceSource->Position()) * force;
}
