#pragma once

#include "engine/World.h"

using namespace engine;

/// Shows the wrench that goes with the player's tools: one for each tier of the scissors.
class WrenchObjectMesh : public Component {
    COMPONENT(WrenchObjectMesh, Component);

  public:
    std::vector<Ref<Object>> objects;

  protected:
    void OnEnabled() override;
};
