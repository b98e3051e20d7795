#pragma once

#include "engine/World.h"

using namespace engine;

/// Gives the listed actions their own keys back. Empty: all actions.
class ResetBind : public Component {
    COMPONENT(ResetBind, Component);

  public:
    std::vector<std::string> binds;
    void ResetAllBinds();
};
