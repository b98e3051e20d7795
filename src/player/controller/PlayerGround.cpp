// The ground below the player: where it is, where it leads, and how one falls onto it.
//
// Nothing lifts the player onto a step. A wide sphere cast down at their feet rests on the edge ahead before they
// reach it, and its contact tilts the way upwards: kerbs and stairs are walked as a ramp.
#include <glm/glm.hpp>

#include "engine/physics/RigidBody.h"
#include "player/controller/GameUtils.h"
#include "player/controller/Player.h"
#include "player/controller/PlayerMovement.h"

namespace Gaitwork {

using Utils::GameUtils;

namespace {

/// Degrees; 0 when one of them has no direction.
float Angle(Vec3 a, Vec3 b) {
    float lengths = std::sqrt(glm::dot(a, a) * glm::dot(b, b));
    return lengths < 1e-15f ? 0 : glm::degrees(std::acos(std::clamp(glm::dot(a, b) / lengths, -1.f, 1.f)));
}

bool IsLoose(const Ref<RigidBody>& body) {
    return body && !body->IsKinematic();
}

}  // namespace

void PlayerMovement::CheckGround(Vec3 direction) {
    constexpr float kAbove = 0.2f;  // where the cast begins, so that it doesn't start in the ground
    float radius = capsule->Radius();
    slopeAngle = stickVelocity = 0;
    grounded = false;
    groundGap = 1e9f;
    if (belowWater) return;
    float reach = jumping || falling ? 0.3f : 0.75f;
    // Somebody who falls fast sees the ground a step earlier.
    float look = std::max(reach, kAbove - velocity.y * 2 * Time::kFixedDelta);
    Hit hit = Physics::CastSphere(playerBottomPos + kUp * (radius + kAbove), radius, -kUp, look, groundMask);
    if (hit && !HasRoomOn(hit.point)) {
        // A lip of the wall beside them. What counts is below their middle.
        radius *= 0.3f;
        hit = Physics::CastSphere(playerBottomPos + kUp * (radius + kAbove), radius, -kUp, look, groundMask);
    }
    if (!hit) return;
    groundGap = std::max(0.f, hit.distance - kAbove);
    if (hit.distance > reach) return;
    grounded = true;
    groundHitInfo = hit;
    groundNormal = hit.normal;
    groundPoint = hit.point;
    if (lastOnGroundPositionTime < Time::Now()) {
        lastOnGroundPosition = groundPoint;
        lastOnGroundPositionTime = Time::Now() + 1;
    }
    CheckSlope(direction);
    // Feet stick to the ground: stairs and slopes are walked down, not jumped down.
    if (groundGap > 0.01f && velocity.y <= 0.01f && !swimming) stickVelocity = Physics::Gravity().y * 30 * Time::kFixedDelta;
}

/// Down, but never into the ground: being pushed out of it would shake the view.
float PlayerMovement::VerticalVelocity() const {
    float wanted = yVelocity + stickVelocity;
    return (wanted < 0 ? std::max(wanted, -groundGap / Time::kFixedDelta) : wanted) + postureVelocity;
}

void PlayerMovement::CheckSlope(Vec3 direction) {
    bool goes = direction != Vec3(0);
    futureDirection = goes ? Normalized(GetMoveDir(direction)) : Vec3(0);
    float fromUp = Angle(futureDirection, kUp);
    slopeAngle = goes ? 90 - fromUp : fromUp;
}

Vec3 PlayerMovement::GetMoveDir(Vec3 direction) const {
    float radius = capsule->Radius() * 2;
    Vec3 normal = groundNormal;
    if (Hit hit = Physics::CastSphere(playerBottomPos + kUp * (radius + 0.2f), radius, -kUp, radius + 0.7f, groundMask)) {
        if (IsLoose(hit.body)) return direction;
        if (hit.point.y - playerBottomPos.y < maxStepHeight && HasRoomOn(hit.point)) normal = hit.normal;
    }
    if (Angle(normal, kUp) > 89) return direction + normal;
    return Normalized(glm::cross(normal, Normalized(glm::cross(direction, normal))));
}

/// Whether the player could stand there with their middle above the point. Skirting boards, window sills and the
/// slats of a shutter are no steps.
bool PlayerMovement::HasRoomOn(Vec3 point) const {
    float radius = capsule->Radius();
    return Physics::OverlapSphere(point + kUp * (radius + 0.1f), radius * 0.8f, groundMask).empty();
}

bool PlayerMovement::CanStep(Vec3 direction) const {
    if (swimming) return true;
    if (!grounded) return false;
    float radius = capsule->Radius(), reach = radius + radius * stepHeightRadius;
    Vec3 origin = playerBottomPos - direction * 0.1f + kUp * (radius + maxStepHeight);
    if (Physics::CastSphere(origin, radius, direction, reach, groundMask)) return false;
    Hit below = Physics::CastRay(origin + direction * reach, -kUp, 2 * (origin.y - playerBottomPos.y), groundMask);
    return !below || Angle(below.normal, kUp) < float(slopeLimit);
}

bool PlayerMovement::CanMoveToSlope() const {
    if (swimming || (futureDirection != Vec3(0) && futureDirection.y <= 0)) return true;
    Hit ahead = Physics::CastRay(groundPoint + kUp * 0.1f, -kUp, 0.2f, groundMask);
    return !ahead || ahead.point.y < playerBottomPos.y || Angle(ahead.normal, kUp) < float(slopeLimit);
}

void PlayerMovement::SlowDownOnSlope() {
    currSpeedMult = 1;
    if (!grounded || swimming || canStep) return;
    currSpeedMult = CanMoveToSlope() ? slopeSpeed.At(slopeAngle / float(slopeLimit)) : 0;
}

void PlayerMovement::SlideAndRide() {
    if (Angle(groundNormal, kUp) > float(slopeLimit) && velocity.y <= 0 && !belowWater) {
        Push(kUp * (Physics::Gravity().y * Time::kFixedDelta * 30));
    }
    const Ref<RigidBody>& ground = groundHitInfo.body;
    if (swimming || jumping || !ground || !ground->IsKinematic()) return;
    rideVelocity = GameUtils::GetVelocityAtPoint(ground, groundPoint);
    Push(rideVelocity);
}

// --- falls

void PlayerMovement::TrackFall() {
    if (swimming || climbing()) return;
    float height = object()->Position().y;
    fallingDistance = fallStartLevel - height;
    if (falling) return;
    falling = true;
    fallingDistance = 0;
    fallStartLevel = height;
}

void PlayerMovement::EndFall() {
    landStartTime = Time::Now();
    playerAirVelocity = Vec3(0);
    float fallen = fallStartLevel - object()->Position().y;
    if (fallen > 2) Land();
    if (allowFallDamage && fallen > fallDamageThreshold && !inWater) CalculateFallingDamage(fallen);
    if (IsLoose(groundHitInfo.body)) {
        groundHitInfo.body->AddForceAt(-kUp * rigidbody->mass, groundPoint, ForceMode::Acceleration);
    }
    ClearFall();
}

void PlayerMovement::CalculateFallingDamage(float fallDistance) {
    if (fallDamageMultiplier >= 1) OnFallDamage(int(fallDistance * fallDamageMultiplier));
}

}  // namespace Gaitwork
