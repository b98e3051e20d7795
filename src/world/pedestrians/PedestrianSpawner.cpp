/*
 * Brings pedestrians to waypoints that enter a trigger volume and removes those who leave it.
 * inTriggerWaypoints holds the waypoints inside at the moment. A removal can draw one of them, a
 * second later, as the place for a replacement.
 */
#include "world/pedestrians/PedestrianSpawner.h"

#include "core/CoreExtension.h"
#include "engine/Tween.h"
#include "engine/physics/Collider.h"
#include "player/PlayerScript.h"
#include "world/pedestrians/Pedestrian.h"
#include "world/pedestrians/PedestrianSystemManager.h"
#include "world/pedestrians/Waypoint.h"

namespace PedestrianSystem {

DESCRIBE(PedestrianSpawner) {
    FIELDS(instantiatePediOnEnter, destroyPediOnExit, afterKillSpawnPedi, followsPlayer, pediSystemManager);
}

void PedestrianSpawner::OnUpdate() {
    if (followsPlayer && PlayerScript::HasInstance()) {
        object()->SetPosition(PlayerScript::Instance()->object()->Position());
    }
}

void PedestrianSpawner::OnTriggerEnter(Ref<Collider> other) {
    Ref<Waypoint> point = other->Get<Waypoint>();
    if (!point) return;
    // Instatiate_Pedestrian dereferences the manager, which may be empty until
    // PedestrianSystemManager::Initialize has filled it in.
    if (instantiatePediOnEnter && point->manager) point->Instatiate_Pedestrian();
    inTriggerWaypoints.push_back(point);
}

void PedestrianSpawner::OnTriggerExit(Ref<Collider> other) {
    if (Ref<Waypoint> point = other->Get<Waypoint>()) std::erase(inTriggerWaypoints, point);
    Ref<Pedestrian> pedestrian = other->Get<Pedestrian>();
    if (!pedestrian || !destroyPediOnExit || !pedestrian->object()->IsActive()) return;
    // Whoever isn't on this manager's list is left alone, be it another manager's pedestrian or
    // one already despawned.
    if (std::ranges::find(pediSystemManager->Present(), pedestrian) == pediSystemManager->Present().end()) return;
    pedestrian->DestroyPedestrian(pediSystemManager);
    // The volume may move during that second, so the waypoint is drawn from those inside when it
    // is over.
    if (afterKillSpawnPedi) Tween::Later(Ref<Object>(object()), 1, [this] { InstantiatePediOnRandomInTriggerWaypoint(); });
}

void PedestrianSpawner::InstantiatePediOnRandomInTriggerWaypoint() {
    if (!inTriggerWaypoints.empty()) CoreExtension::GetRandomItem(inTriggerWaypoints)->Instatiate_Pedestrian();
}

}  // namespace PedestrianSystem
