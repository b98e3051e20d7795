/*
 * A one-off push is given in OnTriggerEnter; a continuous one is left to OnFixedStep, which pushes
 * each player listed in inside until the exit removes them. Entering resets the ramp and the event
 * flag, so each visit starts from no push and reports OnAddForce afresh.
 */
#include "player/controller/extras/AddForcePlatform.h"

#include <glm/glm.hpp>

#include "engine/physics/Collider.h"
#include "player/controller/PlayerMovement.h"

DESCRIBE(Gaitwork::Extras::AddForcePlatform) {
    FIELDS(mode, force, continuous, smoothSpeed, matchDirection, matchMaxAngle, OnAddForce);
}

namespace Gaitwork::Extras {

Vec3 AddForcePlatform::WorldForce() const {
    return Vec3(object()->WorldMatrix() * Vec4(force, 0));
}

bool AddForcePlatform::MatchDir(Vec3 dir) const {
    Vec3 a = Normalized(dir), b = Normalized(WorldForce());
    // Without a direction there is no angle to measure: a player at rest passes for any positive
    // matchMaxAngle.
    if (a == Vec3(0) || b == Vec3(0)) return matchMaxAngle > 0;
    // Rounding can carry the dot product just past 1, where acos gives NaN.
    return glm::degrees(std::acos(std::clamp(glm::dot(a, b), -1.f, 1.f))) < matchMaxAngle;
}

void AddForcePlatform::OnTriggerEnter(Ref<Collider> other) {
    Ref<RigidBody> body = other->Body();
    if (!body || !body->Get<PlayerMovement>()) return;
    eventFlag = false;
    currentSpeed = 0;
    inside.push_back(body);
    if (continuous || (matchDirection && !MatchDir(body->Velocity()))) return;
    body->AddForce(WorldForce(), mode);
    OnAddForce();
}

void AddForcePlatform::OnTriggerExit(Ref<Collider> other) {
    std::erase(inside, other->Body());
}

void AddForcePlatform::OnFixedStep() {
    if (!continuous) return;
    for (const Ref<RigidBody>& body : inside) {
        if (!body) continue;
        if (matchDirection && !MatchDir(body->Velocity())) {
            eventFlag = false;
            currentSpeed = 0;
            continue;
        }
        // With smoothSpeed 0.5 the full push is reached after two seconds.
        currentSpeed = MoveTowards(currentSpeed, 1, smoothSpeed * Time::kFixedDelta);
        body->AddForce(WorldForce() * currentSpeed, mode);
        if (!std::exchange(eventFlag, true)) OnAddForce();
    }
}

}  // namespace Gaitwork::Extras
