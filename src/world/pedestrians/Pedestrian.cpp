/*
 * Moves one pooled pedestrian from waypoint to waypoint. Spawned sets out toward a target chosen
 * beforehand, and entering that target's trigger asks it for the next one, after a wait if the
 * stop is reserved for this pedestrian. With a Walker, Follow does the moving and OnUpdate only
 * watches for the player; without one OnUpdate moves the object itself. isMoving gates OnUpdate,
 * and isHeld makes waypoints go unheeded.
 */
#include "world/pedestrians/Pedestrian.h"

#include "characters/NPCAnimatorControllerScript.h"
#include "characters/Walker.h"
#include "core/ObjectPoolManager.h"
#include "engine/Random.h"
#include "engine/physics/Physics.h"
#include "player/PlayerScript.h"
#include "world/pedestrians/PedestrianSystemManager.h"
#include "world/pedestrians/Waypoint.h"

namespace PedestrianSystem {

DESCRIBE(Pedestrian) {
    FIELDS(movementType, _randomMovementType, onPedestrianSpawned, walkSpeed, runSpeed, rotationSpeed,
           layerForGroundCheck, feetPos);
    OPERATIONS(StopMoving);
}

void Pedestrian::OnCreated() {
    walker = Get<Walker>();
    anim = Get<NPCAnimatorControllerScript>();
    if (_randomMovementType) movementType = Random::Range(0, 2) == 0 ? MovementType::WALK : MovementType::RUN;
}

void Pedestrian::Spawned() {
    isMoving = true;
    isHeld = false;
    stepsAside = 0;
    // exchange passes the old type to GoOn and stores WALK when there is a Walker, so only the
    // first leg is run. Without a Walker the type stays, as WalkStraight reads it each frame.
    GoOn(std::exchange(movementType, walker ? MovementType::WALK : movementType) == MovementType::RUN);
    if (!walker && feetPos) StartRoutine(KeepFeetOnGround());
    onPedestrianSpawned();
}

void Pedestrian::SetDestinationToTarget(const Ref<Waypoint>& to, bool isRunning) {
    target = to;
    GoOn(isRunning);
}

void Pedestrian::GoOn(bool isRunning) {
    if (!walker || !target) return;
    walker->Follow(Ref<Object>(target->object()), isRunning);
    if (anim) isRunning ? anim->PlayRunning(true, 0) : anim->PlayWalking(true, 0);
}

void Pedestrian::StopMoving() {
    isMoving = false;
    if (walker) walker->Stop();
    if (anim) anim->PlayIdleStanding(true, 0);
}

void Pedestrian::Hold(bool on) {
    // KeepAwayFromTalks calls this every frame of a talk; only a change may act, or the way and
    // the animation would start over each time.
    if (on == isHeld) return;
    isHeld = on;
    if (on) return StopMoving();
    isMoving = true;
    GoOn(false);
}

void Pedestrian::TeleportToPos(const Ref<Object>& place) {
    walker ? walker->Warp(place) : object()->SetPose(place->Position(), place->Rotation());
}

void Pedestrian::OnTriggerEnter(Ref<Collider> other) {
    Ref<Waypoint> reached = other->Get<Waypoint>();
    if (!reached || reached != target || isHeld) return;
    // GetNextWaypoint wrote this pedestrian there when it chose the stop, so the place is reserved
    // during the whole approach.
    if (reached->currStoppedPedestrian == Ref<Pedestrian>(this)) {
        StartRoutine(StopAt(reached));
    } else {
        SetDestinationToTarget(reached->GetNextWaypoint(this), false);
    }
}

Routine Pedestrian::StopAt(Ref<Waypoint> place) {
    StopMoving();
    if (walker) walker->SnapTo(Ref<Object>(place->object()));
    co_await Seconds(Random::Range(place->pedestrianStopRandomDur.x, place->pedestrianStopRandomDur.y));
    place->currStoppedPedestrian = nullptr;
    isMoving = true;
    SetDestinationToTarget(place->GetNextWaypoint(this), false);
}

void Pedestrian::DestroyPedestrian(const Ref<PedestrianSystemManager>& pedestrianSystem) {
    StopRoutines();
    // Once its routine is stopped, StopAt can't clear the reservation any more; left in place, it
    // would make others pass over this stop.
    if (target && target->currStoppedPedestrian == Ref<Pedestrian>(this)) target->currStoppedPedestrian = nullptr;
    pedestrianSystem->DespawnPedestrian(this);
    ObjectPoolManager::Instance()->BackToPool(Ref<Object>(object()));
}

void Pedestrian::OnUpdate() {
    if (!isMoving) return;
    walker ? StepAside() : WalkStraight();
}

/// The navigation mesh knows nothing of the player.
void Pedestrian::StepAside() {
    constexpr float kSees = 1.8f, kAside = 1.1f, kLasts = 1.2f;  // metres, metres, seconds
    if (stepsAside > 0) {
        stepsAside -= Time::Delta();
        if (stepsAside <= 0) GoOn(false);
        return;
    }
    if (!PlayerScript::HasInstance()) return;
    Vec3 way = PlayerScript::Instance()->object()->Position() - object()->Position();
    way.y = 0;
    Vec3 ahead = object()->Forward(), right = object()->Right();
    // Only a player close ahead and nearly in line counts. One who is 1 m ahead and 0.5 m to the
    // right is 1.12 m away and passes all three tests; side becomes -1, so the detour leads 1.2 m
    // ahead and 1.1 m to the left.
    if (glm::length(way) > kSees || glm::dot(way, ahead) < 0.3f || std::abs(glm::dot(way, right)) > 0.7f) return;
    stepsAside = kLasts;
    float side = glm::dot(way, right) > 0 ? -1.f : 1.f;
    walker->GoTo(object()->Position() + ahead * 1.2f + right * (side * kAside));
}

void Pedestrian::WalkStraight() {
    float speed = movementType == MovementType::RUN ? runSpeed : walkSpeed;
    object()->SetPosition(object()->Position() + object()->Forward() * (speed * Time::Delta()));
    if (!target) return;
    Vec3 way = target->object()->Position() - object()->Position();
    way.y = 0;
    if (glm::length(way) < 0.01f) return;
    // At rotationSpeed 1 a frame of 1/60 s turns 1/60 of the remaining angle, so the turn slows as
    // it nears its end. The cap at 1 keeps a long frame from turning too far.
    object()->SetRotation(glm::slerp(object()->Rotation(), LookRotation(way), std::min(1.f, rotationSpeed * Time::Delta())));
}

Routine Pedestrian::KeepFeetOnGround() {
    constexpr float kAbove = 0.5f, kReach = 10, kEvery = 0.5f;  // metres, metres, seconds
    for (;;) {
        Vec3 at = object()->Position();
        // Starting 0.5 m higher also finds ground that has risen a little above the object. With
        // ground at height 2 and feetPos at -0.3 the object is put at 2.3; without a hit its
        // height stays.
        if (Hit ground = Physics::CastRay(at + kUp * kAbove, -kUp, kReach, layerForGroundCheck)) {
            object()->SetPosition({at.x, ground.point.y + std::abs(feetPos->LocalPosition().y), at.z});
        }
        co_await Seconds(kEvery);
    }
}

}  // namespace PedestrianSystem
