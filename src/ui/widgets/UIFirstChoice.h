#pragma once

#include "engine/World.h"

using namespace engine;

/// On the control that keys and gamepads begin at whenever it appears. Of several, the last.
class UIFirstChoice : public Component {
    COMPONENT(UIFirstChoice, Component);

  protected:
    void OnEnabled() override { isNew = true; }
    void OnUpdate() override;

  private:
    bool isNew = false;
};
