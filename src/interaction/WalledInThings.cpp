#include "interaction/WalledInThings.h"

#include "engine/navigation/Navigation.h"
#include "engine/physics/Physics.h"
#include "engine/physics/RigidBody.h"
#include "interaction/PickablesScript.h"

using namespace engine;

namespace interaction {

namespace {
constexpr float kArm = 2;  // metres from which something can be picked up
const LayerMask kWalls{layer::kDefault};
}  // namespace

bool IsWalledIn(const PickablesScript& thing, Vec3 home) {
    constexpr float kRoom = 8;  // metres, from floor to roof
    constexpr float kLow = -0.5f, kHigh = 0.6f;  // what lies elsewhere was brought there by lift, ladder or rope
    const Vec3 at = thing.object()->Position() + kUp * 0.1f;
    if (at.y < kLow || at.y > kHigh) return false;
    if (Physics::CastRay(at + kUp * 0.2f, -kUp, 3, LayerMask::Named({"MapOnly"}))) return false;
    const bool isInside = Physics::CastRay(at, kUp, kRoom, kWalls) || !Physics::OverlapSphere(at, 0.05f, kWalls).empty();
    if (!isInside) return false;
    NavPath path = Navigation::FindPath(home, at);
    if (path.corners.empty() || Distance(path.corners.back(), at) > kArm) return true;
    return bool(Physics::CastLine(path.corners.back() + kUp, at, kWalls));
}

void BringOut(PickablesScript& thing, Vec3 home) {
    constexpr float kDrop = 0.5f;  // metres above the ground
    NavPath path = Navigation::FindPath(home, thing.object()->Position());
    thing.object()->SetPosition((path.corners.empty() ? home : path.corners.back()) + kUp * kDrop);
    if (Ref<RigidBody> body = thing.Get<RigidBody>()) body->SetKinematic(false);
}

}  // namespace interaction
