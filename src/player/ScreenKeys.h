#pragma once

#include "engine/World.h"

using namespace engine;

/// The keys and buttons that open screens: menu, bag, journal, tablet, tool wheel. Pressed again they close them.
class ScreenKeys : public Component {
    COMPONENT(ScreenKeys, Component);

  protected:
    void OnUpdate() override;
};
