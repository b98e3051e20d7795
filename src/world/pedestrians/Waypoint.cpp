/*
 * Starts pedestrians at a waypoint and picks where they go next. Instatiate_Pedestrian takes an
 * object from a pool and lists it with the manager. GetNextWaypoint, which pedestrians also call
 * on arrival, follows the links past stops and reserves the one it settles on.
 */
#include "world/pedestrians/Waypoint.h"

#include "core/ObjectPoolManager.h"
#include "engine/Random.h"
#include "world/pedestrians/Pedestrian.h"
#include "world/pedestrians/PedestrianSystemManager.h"

namespace PedestrianSystem {

DESCRIBE(Waypoint) {
    FIELDS(manager, nextWaypoint, IsTeleport, isSpawnPoint, isInitialSpawnPoint, canPedestrianStopHere,
           pedestrianStopChance, pedestrianStopRandomDur);
    OPERATIONS(Instatiate_Pedestrian);
}

void Waypoint::Instatiate_Pedestrian() {
    if (!manager->CanSpawnPedi()) return;
    Ref<Object> made = ObjectPoolManager::Instance()->SpawnFromPool(manager->GetRandomPedestrianStringPath(), false,
                                                                    manager->PedestrianParent);
    if (!made) return;
    made->SetPose(object()->Position(), object()->Rotation());
    made->SetActive(true);
    Ref<Pedestrian> pedestrian = made->Get<Pedestrian>();
    manager->PedestrianSpawned(pedestrian);
    // The pose is set earlier because a teleport moves the pedestrian on within this call; Spawned
    // comes later because it sets out toward target.
    pedestrian->target = GetNextWaypoint(pedestrian);
    pedestrian->Spawned();
}

Ref<Waypoint> Waypoint::GetNextWaypoint(const Ref<Pedestrian>& pedestrian) {
    if (IsTeleport && nextWaypoint) pedestrian->TeleportToPos(Ref<Object>(nextWaypoint->object()));
    Ref<Waypoint> next = nextWaypoint;
    while (next && next->canPedestrianStopHere) {
        // A chance of 50 is met by the draws 0 to 49; at 0 nobody stops, at 100 everybody does who
        // finds the place free.
        if (!next->currStoppedPedestrian && float(Random::Range(0, 100)) < next->pedestrianStopChance) {
            next->currStoppedPedestrian = pedestrian;
            break;
        }
        next = next->nextWaypoint;
        if (next == nextWaypoint) return nullptr;  // nothing but stops
    }
    return next;
}

}  // namespace PedestrianSystem
