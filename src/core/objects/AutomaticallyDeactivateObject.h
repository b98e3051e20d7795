#pragma once

#include "engine/World.h"

using namespace engine;

/// Hides its object some time after each showing.
class AutomaticallyDeactivateObject : public Component {
    COMPONENT(AutomaticallyDeactivateObject, Component);

  public:
    float deactivateDelay = 0;  ///< game seconds

  protected:
    void OnEnabled() override { StartRoutine(Deactivate()); }

  private:
    Routine Deactivate();
};
