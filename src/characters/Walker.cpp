/*
 * Follow and GoTo both lead to Start, which ends a running glide, switches the NavAgent on and
 * gives it the destination. From then on OnUpdate runs two timers: one hands the agent the
 * target's present position, the other looks whether the object still gets on. Arriving doesn't
 * end a walk; isWalking stays set until Stop. The last bit into place runs on two tweens instead,
 * whose ids are kept so that a new walk, glide or Warp can cancel them.
 */
#include "characters/Walker.h"

#include "engine/Random.h"
#include "engine/Tween.h"
#include "engine/navigation/NavAgent.h"

DESCRIBE(Walker) {
    FIELDS(walkSpeed, runSpeed, turnRate, repathEvery, snapDuration, avoidsOthers, onStuck);
    OPERATIONS(Stop, SkipWay, TurnTowards, Warp, SetAvoidance);
}

namespace {
constexpr float kLookEvery = 2;    // seconds between two looks whether it is stuck
constexpr float kMustMove = 0.2f;  // metres meanwhile
constexpr int kNewWays = 2;        // before it counts as stuck
}  // namespace

void Walker::OnCreated() {
    SetAvoidance(avoidsOthers);
    // A walk may have been ordered before this runs; its agent has to stay on.
    if (!isWalking) Agent().SetEnabled(false);
}

NavAgent& Walker::Agent() {
    if (!agent) agent = Get<NavAgent>();
    return *agent;
}

// --- on the way

void Walker::Follow(const Ref<Object>& target, bool run) {
    followed = target;
    point = target->Position();
    Start(run);
}

void Walker::GoTo(Vec3 to, bool run) {
    followed = nullptr;
    point = to;
    Start(run);
}

void Walker::Start(bool run) {
    EndGlide();
    isWalking = true;
    Agent().speed = (run ? runSpeed : walkSpeed) * speedFactor;
    Agent().angularSpeed = turnRate;
    Agent().SetEnabled(true);
    Agent().SetDestination(point);
    untilRepath = repathEvery;
    untilLook = kLookEvery;
    lastSeen = object()->Position();
    failures = 0;
}

void Walker::Stop() {
    isWalking = false;
    Agent().SetEnabled(false);
}

void Walker::SkipWay() {
    if (!isWalking) return;
    point = Target();
    Agent().SetEnabled(false);
    object()->SetPosition(point);  // the very place, also where no ground is free
    Agent().SetEnabled(true);
    Agent().SetDestination(point);
}

void Walker::OnUpdate() {
    if (!isWalking) return;
    untilRepath -= Time::Delta();
    if (untilRepath <= 0) {
        untilRepath = repathEvery;
        point = Target();
        // Off the ground no destination is set, but point is fresh all the same, so that
        // LookWhetherStuck can use it once it has put the agent back.
        if (Agent().IsOnGround()) Agent().SetDestination(point);
    }
    untilLook -= Time::Delta();
    if (untilLook <= 0) LookWhetherStuck();
}

// Compares places two seconds apart. The first two looks without progress ask for a new way, the
// third in a row raises onStuck, so after about six seconds. The count then starts again, and the
// event comes back at the same pace while nothing changes.
void Walker::LookWhetherStuck() {
    untilLook = kLookEvery;
    Vec3 here = object()->Position();
    bool hasMoved = Distance(here, lastSeen) > kMustMove;
    lastSeen = here;
    if (hasMoved && Agent().IsOnGround()) {
        failures = 0;
        return;
    }
    if (!Agent().IsOnGround()) {
        // Looks for ground close by. This look counts as a failure even when the warp works; only
        // the next one can clear the count.
        if (auto ground = Navigation::Sample(here, 2, Agent().areas)) Agent().Warp(*ground);
    }
    if (++failures > kNewWays) {
        failures = 0;
        onStuck.Raise();
    } else if (Agent().IsOnGround()) {
        Agent().ResetPath();
        Agent().SetDestination(point);
    }
}

Vec3 Walker::Target() const { return followed ? followed->Position() : point; }

bool Walker::IsNear(float metres) const {
    constexpr float kStorey = 2.5f;  // metres
    Vec3 way = Target() - object()->Position();
    // Height is tested apart from the ground distance: with metres = 1, a target 0.6 and 0.7 away
    // along x and z is near (0.85 < 1), but one 3 metres straight above isn't.
    return way.x * way.x + way.z * way.z < metres * metres && std::abs(way.y) < kStorey;
}

// The pointer can be used directly here, because isWalking is set only in Start, which has fetched
// the agent through Agent().
bool Walker::HasArrived() const { return isWalking && agent->HasArrived(); }

bool Walker::CanWalk(Vec3 from, Vec3 to) const {
    return Navigation::FindPath(from, to, Get<NavAgent>()->areas).IsComplete();
}

// --- into place

void Walker::SnapTo(const Ref<Object>& place, std::function<void()> then) {
    SnapTo(place->Position(), place->EulerAngles(), std::move(then));
}

void Walker::SnapTo(Vec3 position, Vec3 degrees, std::function<void()> then) {
    EndGlide();
    move = Tween::Move(object(), position, snapDuration).Ease(Easing::InOutSine).Id();
    Tween turning = Tween::Rotate(object(), degrees, snapDuration);
    turning.Ease(Easing::InOutSine);
    // Both tweens last equally long, so one of them is enough to carry what follows. Cancelling
    // the turn therefore drops it too, as TurnTowards does.
    if (then) turning.Then(std::move(then));
    turn = turning.Id();
}

void Walker::TurnTowards(Ref<Object> whom) {
    Vec3 way = whom->Position() - object()->Position();
    Tween::Cancel(turn);
    // The angle counts from the z axis: somebody straight along x gives 90 degrees. Only the turn
    // is replaced; a move that is under way goes on.
    turn = Tween::Rotate(object(), {0, glm::degrees(std::atan2(way.x, way.z)), 0}, snapDuration).Id();
}

void Walker::EndGlide() {
    Tween::Cancel(move);
    Tween::Cancel(turn);
}

void Walker::Warp(Ref<Object> place) {
    EndGlide();
    // On the way the agent has to do the jump; the position is set directly when it is off or
    // refuses. The destination stays, so a walk continues from the new place.
    if (!isWalking || !Agent().Warp(place->Position())) object()->SetPosition(place->Position());
    object()->SetRotation(place->Rotation());
}

void Walker::SetAvoidance(bool on) {
    avoidsOthers = on;
    Agent().priority = on ? Random::Range(0, 99) : 99;
    Agent().avoidance = on ? NavAvoidance::High : NavAvoidance::None;
}
