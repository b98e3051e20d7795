#pragma once

#include "events/obstacles/EventObstacleThief.h"

/// The thief from the stars; no skill keeps him away.
class EventObstacleAlienThief : public EventObstacleThief {
    COMPONENT(EventObstacleAlienThief, EventObstacleThief);

  public:
    float ChanceReduction() const override { return 0; }
    bool IsAllowedNow() const override { return bool(AlienThing()); }

  protected:
    /// In a grown venue there is none near the door: he knows where his things are.
    Ref<Object> Destination() const override;

  private:
    Ref<Object> AlienThing() const;  ///< one in the venue; absent when there is none
};
