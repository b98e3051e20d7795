// The pedestrians of one part of the town. They are about only while the player is, come where he can't see it, and
// keep away from a talk. At the low setting for people there are none.
#pragma once

#include "engine/World.h"
#include "engine/physics/Layers.h"

using namespace engine;

namespace PedestrianSystem {

class Pedestrian;
class Waypoint;

/// SPAWNER: only where a waypoint or a PedestrianSpawner says; AUTO: also now and then, out of sight.
ENUM(SpawnType, SPAWNER = 0, AUTO = 1);

class PedestrianSystemManager : public Component {
    COMPONENT(PedestrianSystemManager, Component);

  public:
    // --- settings
    SpawnType spawnType = SpawnType::SPAWNER;
    float timeDelayMin = 3, timeDelayMax = 5;  ///< seconds from one to the next
    std::vector<Asset<Template>> pedestrianTemplatePath;
    int maxSpawnLimit = 3;                     ///< at once
    Ref<Object> PedestrianParent;              ///< this object when not set
    LayerMask layerMaskForRaycast{layer::kDefault};  ///< what hides somebody from the player

    // --- from the triggers around the area
    void PlayerEnterArea() { isPlayerInArea = true; }
    void PlayerExitArea() { isPlayerInArea = false; }
    void DespawnAllPeds();

    bool CanSpawnPedi() const { return canSpawn && int(currSpawnedPedestrians.size()) < maxSpawnLimit; }
    std::string GetRandomPedestrianStringPath() const;
    void PedestrianSpawned(const Ref<Pedestrian>& one) { currSpawnedPedestrians.push_back(one); }
    void DespawnPedestrian(const Ref<Pedestrian>& one) { std::erase(currSpawnedPedestrians, one); }
    const std::vector<Ref<Pedestrian>>& Present() const { return currSpawnedPedestrians; }

  protected:
    void OnStarted() override;
    void OnUpdate() override;

  private:
    void Initialize();
    void SpawnInitialPedestriant();
    void PreparePools();
    void ComeOrGo();
    static bool AreWanted();
    void InstantiateAutoPedestrian();
    bool IsHidden(const Ref<Waypoint>& point) const;
    void KeepAwayFromTalks();

    std::vector<Ref<Waypoint>> spawnPointWaypoints, initialSpawnWaypoints;
    std::vector<Ref<Pedestrian>> currSpawnedPedestrians;
    bool isPlayerInArea = false, hasInitialized = false, canSpawn = false, wasTalking = false;
    float time = 0;  ///< seconds to the next
};

}  // namespace PedestrianSystem
