#pragma once

#include "events/EventBaseClass.h"

/// A delivery man hurries in, explains that he is at the wrong address, and runs out. He brings nothing that was ordered.
class EventOnlineDelivery : public EventBaseClass {
    COMPONENT(EventOnlineDelivery, EventBaseClass);

  public:
    std::vector<Ref<Object>> spawnPos;  ///< he comes from one of these
    Ref<Object> destination;            ///< where he talks

    void InitializeEvent() override;
    void EventComplete() override;
};
