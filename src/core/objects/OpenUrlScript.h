/*
 * Component whose configured link an event can open.
 */
#pragma once

#include "engine/World.h"

using namespace engine;

class OpenUrlScript : public Component {
    COMPONENT(OpenUrlScript, Component);

  public:
    std::string link;
    void OpenUrl();
};
