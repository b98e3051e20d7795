// A placeable item that multiplies XP while it stands in the cinema.
#pragma once

#include "engine/World.h"

using namespace engine;

class PickableXPMultiplierScript : public Component {
    COMPONENT(PickableXPMultiplierScript, Component);

  public:
    float xpMultiplierPercentage = 0;

    void ApplyMultiplier(bool isOnLoaded);
    void RemoveMultiplier();

  private:
    std::string ItemID() const;
};
