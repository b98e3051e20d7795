// Moves its object round a closed loop of places.
#pragma once

#include "engine/Tween.h"
#include "engine/World.h"

using namespace engine;

struct Waypoint {
    RECORD(Waypoint);
    Ref<Object> target;
    bool alsoRotateToTarget = true;
    float duration = 0;  ///< seconds to the next one
    Easing easing = Easing::InOutSine;
};

class TweenWaypointMovement : public Component {
    COMPONENT(TweenWaypointMovement, Component);

  public:
    std::vector<Waypoint> waypoints;

  protected:
    void OnEnabled() override;
    void OnDisabled() override;

  private:
    void Move();
    int currWaypointIdx = 0;
};
