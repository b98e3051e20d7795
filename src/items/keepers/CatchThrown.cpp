#include "items/keepers/CatchThrown.h"

#include "engine/physics/Collider.h"
#include "engine/physics/Layers.h"
#include "engine/physics/Physics.h"
#include "engine/physics/RigidBody.h"
#include "interaction/PickablesScript.h"

DESCRIBE(CatchThrown) { FIELDS(into); }

/// Beside what lies in it already.
Vec3 CatchThrown::FreeSpot() const {
    constexpr float kRoom = 0.2f, kBeside = 0.45f;  // metres
    for (float side : {0.f, kBeside, -kBeside}) {
        const Vec3 spot = into->ToWorld({side, 0, 0});
        if (Physics::OverlapSphere(spot, kRoom, {layer::kPickable}).empty()) return spot;
    }
    return into->Position();
}

void CatchThrown::OnTriggerEnter(Ref<Collider> other) {
    Ref<RigidBody> body = other->object()->GetInParents<RigidBody>();
    if (!body || !body->Get<PickablesScript>()) return;
    const Vec3 way = FreeSpot() - body->Position();
    constexpr float kAbove = 0.1f;  // metres beside the spot: what is wide comes by here again as it falls in
    if (Length(Vec3(way.x, 0, way.z)) < kAbove) return;
    constexpr float kThrown = 0.5f;  // metres a second towards it: what is put down here stays
    if (glm::dot(body->Velocity(), way) < kThrown * Length(way)) return;
    constexpr float kFlight = 0.8f, kGravity = 9.81f;
    body->SetVelocity(way / kFlight + kUp * (kGravity * kFlight / 2));
}
