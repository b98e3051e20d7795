#pragma once

#include "events/obstacles/EventObstacleThief.h"

/// The thief from the stars; no skill keeps him away.
class EventObstacleAlienThief : public EventObstacleThief {
    COMPONENT(EventObstacleAlienThief, EventObstacleThief);

  public:
    float ChanceReduction() const override { return 0; }
};
