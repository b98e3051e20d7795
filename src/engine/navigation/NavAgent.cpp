/*
 * Passes an agent's orders and questions to the crowd of the current world, under the index that
 * the crowd hands out when the agent is switched on. While the index is -1 the crowd isn't asked:
 * orders come to nothing and questions get neutral answers. The length of the way ahead and the
 * arrival are worked out here, from the crowd's corners and flags.
 */
#include "engine/navigation/NavAgent.h"

#include <limits>

#include "engine/navigation/NavCrowd.h"

namespace engine {

DESCRIBE(NavAgent) {
    FIELDS(speed, acceleration, angularSpeed, radius, height, stoppingDistance, priority, avoidance, areas,
           updateRotation);
    OPERATIONS(ResetPath, Stop, Resume);
}

namespace {
NavCrowd& Crowd() {
    return World::Current().Get<Navigation>().Crowd();
}
}  // namespace

void NavAgent::OnEnabled() {
    walker_ = Crowd().Add(this);
}

void NavAgent::OnDisabled() {
    Crowd().Remove(walker_);
    walker_ = -1;
    stopped_ = false;
}

bool NavAgent::SetDestination(Vec3 point) {
    return walker_ >= 0 && Crowd().SetDestination(walker_, point);
}
bool NavAgent::SetPath(const NavPath& path) {
    return walker_ >= 0 && Crowd().SetPath(walker_, path);
}
bool NavAgent::Warp(Vec3 point) {
    return walker_ >= 0 && Crowd().Warp(walker_, point);
}
void NavAgent::ResetPath() {
    if (walker_ >= 0) Crowd().ResetPath(walker_);
}

bool NavAgent::IsOnGround() const {
    return walker_ >= 0 && Crowd().Get(walker_).onGround;
}
bool NavAgent::HasPath() const {
    return walker_ >= 0 && Crowd().Get(walker_).hasPath;
}
bool NavAgent::IsPathPending() const {
    return walker_ >= 0 && Crowd().Get(walker_).pending;
}

NavPath::Status NavAgent::PathStatus() const {
    return walker_ >= 0 ? Crowd().Get(walker_).status : NavPath::Status::None;
}

Vec3 NavAgent::Destination() const {
    // At index -1 neither question says yes, so Get isn't reached with it.
    return HasPath() || IsPathPending() ? Crowd().Get(walker_).target : object()->Position();
}

Vec3 NavAgent::Velocity() const {
    return walker_ >= 0 ? Crowd().Get(walker_).velocity : Vec3(0);
}

float NavAgent::RemainingDistance() const {
    // Comes first because the corners still show the old way while a new one is looked for.
    if (IsPathPending()) return std::numeric_limits<float>::infinity();
    std::vector<Vec3> corners = Corners();
    float length = 0;
    for (size_t i = 1; i < corners.size(); ++i) length += Distance(corners[i - 1], corners[i]);
    return length;
}

bool NavAgent::HasArrived() const {
    if (!HasPath() || IsPathPending()) return false;
    const NavCrowd::Walker& walker = Crowd().Get(walker_);
    // The crowd notes arrival by the place on the ground; the object may still be gliding onto it.
    return walker.arrived && Length(walker.offset) < 0.01f;
}

std::vector<Vec3> NavAgent::Corners() const {
    return walker_ >= 0 ? Crowd().Corners(walker_) : std::vector<Vec3>();
}

}  // namespace engine
