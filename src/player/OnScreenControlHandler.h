#pragma once

#include "engine/World.h"
#include "engine/input/InputAction.h"

using namespace engine;

/// Lets a stick on the screen drive the input actions.
class OnScreenControlHandler : public Component {
    COMPONENT(OnScreenControlHandler, Component);

  public:
    ControlName m_ControlPath;  ///< "screen:Movement"

    void SendValue(Vec2 value);
};
