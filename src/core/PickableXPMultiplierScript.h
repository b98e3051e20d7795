#pragma once

#include "engine/World.h"

using namespace engine;

/// A placeable item that multiplies XP while it stands in the cinema. Called by the item's own events.
class PickableXPMultiplierScript : public Component {
    COMPONENT(PickableXPMultiplierScript, Component);

  public:
    float xpMultiplierPercentage = 0;

    void ApplyMultiplier(bool isOnLoaded);
    void RemoveMultiplier();
};
