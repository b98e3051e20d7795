#pragma once

#include "events/EventBaseClass.h"

/// Somebody walks in, looks for what lies about, and runs off with it unless he is knocked out.
class EventObstacleThief : public EventBaseClass {
    COMPONENT(EventObstacleThief, EventBaseClass);

  public:
    std::vector<Ref<Object>> spawnPos;  ///< he comes from one of these
    Ref<Object> destinationPos;         ///< how far in he looks

    float ChanceReduction() const override;
    void InitializeEvent() override;
    void EventComplete() override;
};
