#pragma once

#include "events/obstacles/EventObstacleGhost.h"

/// A shrouded ghost hops to a place in the venue and haunts it: whoever comes near runs. It never leaves by itself.
class EventObstaclePocong : public EventObstacleGhost {
    COMPONENT(EventObstaclePocong, EventObstacleGhost);

  public:
    /// One that haunted already when the game was saved is there at once.
    void InitializeEvent() override;
    void EventComplete() override;
    void ActionDone(NPCGhost& ghost) override;

  protected:
    void OnDestroyed() override;
};
