#pragma once

#include "engine/World.h"

using namespace engine;

/// Keeps the player's own key bindings from run to run. They belong to the machine, not to the progress.
class RebindSaveLoad : public Component {
    COMPONENT(RebindSaveLoad, Component);

  public:
    void OnLoadBindings();
    void OnSaveBindings();
};
