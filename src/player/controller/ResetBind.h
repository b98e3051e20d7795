#pragma once

#include "engine/World.h"

using namespace engine;

/// Gives all actions their own keys back.
class ResetBind : public Component {
    COMPONENT(ResetBind, Component);

  public:
    void ResetAllBinds();
};
