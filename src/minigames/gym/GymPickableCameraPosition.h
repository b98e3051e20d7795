#pragma once

#include "engine/World.h"

using namespace engine;

/// For a camera that begins exactly where the player was looking from.
class GymPickableCameraPosition : public Component {
    COMPONENT(GymPickableCameraPosition, Component);

  protected:
    void OnEnabled() override;
};
