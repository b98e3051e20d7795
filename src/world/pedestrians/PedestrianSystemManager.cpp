/*
 * Decides when an area has pedestrians and, with AUTO, adds more over time. Initialize links the
 * child waypoints and collects the starting points. After that each OnUpdate first lets ComeOrGo
 * fill or empty the area when the conditions change, then deals with talks, then counts down to
 * the next arrival. Waypoints do the spawning: they ask CanSpawnPedi and enter the newcomer in
 * currSpawnedPedestrians, and DestroyPedestrian has it taken out again.
 */
#include "world/pedestrians/PedestrianSystemManager.h"

#include "core/CoreExtension.h"
#include "core/GameManager.h"
#include "core/ObjectPoolManager.h"
#include "engine/Random.h"
#include "engine/physics/Physics.h"
#include "game/GameInputManager.h"
#include "minigames/racing/MinigameRacingSceneInstance.h"
#include "persistence/OfflineDataManager.h"
#include "player/PlayerScript.h"
#include "world/pedestrians/Pedestrian.h"
#include "world/pedestrians/Waypoint.h"

namespace PedestrianSystem {

DESCRIBE(PedestrianSystemManager) {
    FIELDS(spawnType, timeDelayMin, timeDelayMax, pedestrianTemplatePath, maxSpawnLimit, PedestrianParent, layerMaskForRaycast);
    OPERATIONS(PlayerEnterArea, PlayerExitArea, DespawnAllPeds);
}

void PedestrianSystemManager::OnStarted() {
    if (!PedestrianParent) PedestrianParent = object();
    GameManager::WaitUntilInitialize(this, [this] { Initialize(); });
}

void PedestrianSystemManager::Initialize() {
    std::vector<Ref<Waypoint>> points = object()->GetAllInChildren<Waypoint>();
    for (size_t i = 0; i < points.size(); ++i) {
        const Ref<Waypoint>& point = points[i];
        if (!point->manager) point->manager = this;
        if (!point->nextWaypoint) point->nextWaypoint = points[(i + 1) % points.size()];
        // Stops get their manager and link like the others but are left out of both lists of
        // starting points, whatever their flags say.
        if (point->canPedestrianStopHere) continue;
        if (point->isSpawnPoint) spawnPointWaypoints.push_back(point);
        if (point->isInitialSpawnPoint) initialSpawnWaypoints.push_back(point);
    }
    time = Random::Range(timeDelayMin, timeDelayMax);
    if (AreWanted()) PreparePools();
    hasInitialized = true;
}

bool PedestrianSystemManager::AreWanted() { return OfflineDataManager::Instance()->npcComplexity != 0; }

/// The player may change the setting for people at any time. In a race nobody is in the way.
void PedestrianSystemManager::ComeOrGo() {
    const bool may = hasInitialized && isPlayerInArea && !MinigameRacingSceneInstance::Race() && AreWanted();
    // exchange stores the new state and returns the old one, so only a change goes further.
    // canSpawn has to be set before the initial spawn, because the waypoints ask CanSpawnPedi.
    if (may == std::exchange(canSpawn, may)) return;
    may ? SpawnInitialPedestriant() : DespawnAllPeds();
}

void PedestrianSystemManager::PreparePools() {
    constexpr int kPrepared = 5;  // of each kind; more are made when needed
    for (const Asset<Template>& kind : pedestrianTemplatePath) {
        ObjectPoolManager::Instance()->RegisterPool(kind.Path(), kind, kPrepared, false);
    }
}

void PedestrianSystemManager::SpawnInitialPedestriant() {
    // Initialize skips the pools while people are switched off, and the setting may have changed
    // since.
    PreparePools();
    for (const Ref<Waypoint>& point : initialSpawnWaypoints) point->Instatiate_Pedestrian();
}

void PedestrianSystemManager::DespawnAllPeds() {
    // Loops over a copy, because DestroyPedestrian erases from currSpawnedPedestrians and would
    // invalidate the iterators.
    for (const Ref<Pedestrian>& one : std::vector(currSpawnedPedestrians)) one->DestroyPedestrian(this);
}

std::string PedestrianSystemManager::GetRandomPedestrianStringPath() const {
    return pedestrianTemplatePath.empty() ? "" : CoreExtension::GetRandomItem(pedestrianTemplatePath).Path();
}

void PedestrianSystemManager::OnUpdate() {
    ComeOrGo();
    if (!canSpawn) return;
    KeepAwayFromTalks();
    // KeepAwayFromTalks has just updated wasTalking, so this means a talk in the present frame;
    // the countdown stands still during it.
    if (spawnType != SpawnType::AUTO || wasTalking) return;
    time -= Time::Delta();
    if (time > 0) return;
    time = Random::Range(timeDelayMin, timeDelayMax);
    InstantiateAutoPedestrian();
}

void PedestrianSystemManager::InstantiateAutoPedestrian() {
    // Draws from a copy and strikes out each point in view, so every point is tried at most once.
    // If none is hidden nobody comes, and the next try waits for a new delay.
    std::vector<Ref<Waypoint>> points = spawnPointWaypoints;
    while (!points.empty()) {
        size_t drawn = size_t(Random::Range(0, int(points.size())));
        if (IsHidden(points[drawn])) return points[drawn]->Instatiate_Pedestrian();
        points.erase(points.begin() + long(drawn));
    }
}

bool PedestrianSystemManager::IsHidden(const Ref<Waypoint>& point) const {
    Vec3 there = point->object()->Position(), here = PlayerScript::Instance()->object()->Position();
    // Both ends get the same height, so the line is level whatever the ground does between them;
    // any hit in the mask counts as cover.
    there.y = here.y = 1;
    return bool(Physics::CastLine(there, here, layerMaskForRaycast));
}

/// Whoever is near when a talk begins is gone from its picture; the others wait at a distance.
void PedestrianSystemManager::KeepAwayFromTalks() {
    constexpr float kRoom = 12;  // metres
    Ref<GameInputManager> modes = GameInputManager::Instance();
    bool isTalking = modes->IsInDialogueCutscene() || modes->IsInTimelineCutscene();
    if (!isTalking && !wasTalking) return;
    Vec3 player = PlayerScript::Instance()->object()->Position();
    for (const Ref<Pedestrian>& one : std::vector(currSpawnedPedestrians)) {
        bool isNear = Distance(one->object()->Position(), player) < kRoom;
        // In the first frame of a talk somebody 5 m away is removed, while somebody at 20 m walks
        // on. Who later comes within 12 m is held. The first frame after the talk still gets here
        // through wasTalking, and then isTalking is false and releases everybody.
        if (isNear && !wasTalking) {
            one->DestroyPedestrian(this);
        } else {
            one->Hold(isTalking && isNear);
        }
    }
    wasTalking = isTalking;
}

}  // namespace PedestrianSystem
