#pragma once

#include "events/obstacles/EventObstacleGhost.h"

/// A big hairy ghost roars in the middle of the venue; when it has done, everybody runs.
class EventObstacleGenderuwo : public EventObstacleGhost {
    COMPONENT(EventObstacleGenderuwo, EventObstacleGhost);

  public:
    void ActionDone(NPCGhost& ghost) override;
};
