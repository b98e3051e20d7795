// Turns its object to the player's eyes, so that a sign in the world can always be read.
#pragma once

#include "engine/World.h"

using namespace engine;

class LookAtCamScript : public Component {
    COMPONENT(LookAtCamScript, Component);

  public:
    Ref<Object> mainCam;  ///< found by itself
    void UpdateLookAtPlayer();

  protected:
    void OnUpdate() override { UpdateLookAtPlayer(); }
};
