// Somebody, or some animal, on the way along the waypoints of the town. With a Walker it walks on the navigation
// mesh and steps aside for the player; without one it goes straight ahead, turns slowly, and keeps its feet on the
// ground.
#pragma once

#include "engine/World.h"
#include "engine/physics/Layers.h"

using namespace engine;
class NPCAnimatorControllerScript;
class Walker;

namespace PedestrianSystem {

class PedestrianSystemManager;
class Waypoint;

ENUM(MovementType, WALK = 0, RUN = 1);

class Pedestrian : public Component {
    COMPONENT(Pedestrian, Component);

  public:
    // --- settings
    MovementType movementType = MovementType::WALK;  ///< who runs does so to the first waypoint
    bool _randomMovementType = false;
    Event<> onPedestrianSpawned;
    // without a Walker
    float walkSpeed = 0.2f, runSpeed = 0.2f;  ///< metres per second
    float rotationSpeed = 1;                  ///< share of the way to the right direction, per second
    LayerMask layerForGroundCheck{layer::kDefault};
    Ref<Object> feetPos;                      ///< its height is that of the object above the ground

    // --- running state
    Ref<Waypoint> target;
    bool isMoving = true;

    void Spawned();
    void SetDestinationToTarget(const Ref<Waypoint>& to, bool isRunning);
    void StopMoving();
    void TeleportToPos(const Ref<Object>& place);
    /// Back to its pool.
    void DestroyPedestrian(const Ref<PedestrianSystemManager>& pedestrianSystem);
    /// Waits where it is, out of a talk's picture.
    void Hold(bool on);

  protected:
    void OnCreated() override;
    void OnUpdate() override;
    void OnTriggerEnter(Ref<Collider> other) override;

  private:
    void WalkStraight();
    Routine KeepFeetOnGround();
    void StepAside();
    Routine StopAt(Ref<Waypoint> place);
    void GoOn(bool isRunning);

    Ref<Walker> walker;
    Ref<NPCAnimatorControllerScript> anim;
    bool isHeld = false;
    float stepsAside = 0;  ///< seconds left of a way round the player
};

}  // namespace PedestrianSystem
