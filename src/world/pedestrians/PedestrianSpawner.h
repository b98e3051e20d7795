// A volume that moves, or is switched on, over waypoints: people appear where it comes and go where it leaves.
#pragma once

#include "engine/World.h"

using namespace engine;

namespace PedestrianSystem {

class PedestrianSystemManager;
class Waypoint;

class PedestrianSpawner : public Component {
    COMPONENT(PedestrianSpawner, Component);

  public:
    bool instantiatePediOnEnter = true;  ///< at each waypoint that comes into the volume
    bool destroyPediOnExit = true;       ///< who leaves it is gone
    bool afterKillSpawnPedi = true;      ///< and somebody else comes a second later
    bool followsPlayer = false;          ///< is always around the player, so that people come and go far off
    Ref<PedestrianSystemManager> pediSystemManager;

  protected:
    void OnUpdate() override;
    void OnTriggerEnter(Ref<Collider> other) override;
    void OnTriggerExit(Ref<Collider> other) override;

  private:
    void InstantiatePediOnRandomInTriggerWaypoint();
    std::vector<Ref<Waypoint>> inTriggerWaypoints;
};

}  // namespace PedestrianSystem
