#pragma once

#include "engine/World.h"

using namespace engine;

/// A thing that makes every guest bring more fame while it stands in the venue. Called by the item's own events:
///
///     "GuestPleaser": {"percentage": 10},
///     "PickablesScript": {"OnPlaced": [{"do": "GuestPleaser.Placed", "with": false}], ...}
class GuestPleaser : public Component {
    COMPONENT(GuestPleaser, Component);

  public:
    float percentage = 0;

    void Placed(bool isOnLoaded);
    void PickedUp();
};
