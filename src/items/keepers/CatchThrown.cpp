#include "items/keepers/CatchThrown.h"

#include "engine/physics/Collider.h"
#include "engine/physics/RigidBody.h"
#include "interaction/PickablesScript.h"

DESCRIBE(CatchThrown) { FIELDS(into); }

void CatchThrown::OnTriggerEnter(Ref<Collider> other) {
    Ref<RigidBody> body = other->object()->GetInParents<RigidBody>();
    if (!body || !body->Get<PickablesScript>()) return;
    const Vec3 way = into->Position() - body->Position();
    constexpr float kThrown = 0.5f;  // metres a second towards it: what is put down here stays
    if (glm::dot(body->Velocity(), way) < kThrown * Length(way)) return;
    constexpr float kFlight = 0.55f, kGravity = 9.81f;
    body->SetVelocity(way / kFlight + kUp * (kGravity * kFlight / 2));
}
