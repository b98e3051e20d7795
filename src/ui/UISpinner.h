#pragma once

#include "engine/World.h"

/// Turns for as long as the player has to wait, also while the game is paused.
class UISpinner : public engine::Component {
    COMPONENT(UISpinner, engine::Component);

  public:
    float degreesPerSecond = -220;  ///< below 0: clockwise

  protected:
    void OnUpdate() override;
};
