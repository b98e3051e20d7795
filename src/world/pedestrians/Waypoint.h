// One point of the ways that pedestrians take. The points below a PedestrianSystemManager lead to each other in their
// order, the last to the first, unless they say otherwise.
#pragma once

#include "engine/World.h"

using namespace engine;

namespace PedestrianSystem {

class Pedestrian;
class PedestrianSystemManager;

class Waypoint : public Component {
    COMPONENT(Waypoint, Component);

  public:
    Ref<PedestrianSystemManager> manager;  ///< the one above it when not set
    Ref<Waypoint> nextWaypoint;
    bool IsTeleport = false;             ///< who reaches it is at once at the next one
    bool isSpawnPoint = false;           ///< people may appear here while the player can't see it
    bool isInitialSpawnPoint = false;    ///< somebody is here when the player comes into the area
    bool canPedestrianStopHere = false;  ///< has something to look at, in its own direction
    float pedestrianStopChance = 50;     ///< percent
    Vec2 pedestrianStopRandomDur{4, 10}; ///< seconds: from, to

    /// One more pedestrian, unless there are enough.
    void Instatiate_Pedestrian();
    /// Where to go from here. A stop that is taken or not wanted is passed over.
    Ref<Waypoint> GetNextWaypoint(const Ref<Pedestrian>& pedestrian);

    Ref<Pedestrian> currStoppedPedestrian;
};

}  // namespace PedestrianSystem
