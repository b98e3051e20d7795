#pragma once

#include "engine/World.h"

using namespace engine;

/// Keeps the player's own key bindings from run to run.
class RebindSaveLoad : public Component {
    COMPONENT(RebindSaveLoad, Component);

  public:
    void OnSaveBindings();

  protected:
    void OnStarted() override;
};
