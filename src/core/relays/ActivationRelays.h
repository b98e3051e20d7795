// Turn showing and hiding of their object into an event that data files bind.
#pragma once

#include "engine/World.h"

using namespace engine;

class EnableEventRelay : public Component {
    COMPONENT(EnableEventRelay, Component);

  public:
    Event<> onEvent;

  protected:
    void OnEnabled() override { onEvent(); }
};

class DisableEventRelay : public Component {
    COMPONENT(DisableEventRelay, Component);

  public:
    Event<> onEvent;

  protected:
    void OnDisabled() override { onEvent(); }
};
