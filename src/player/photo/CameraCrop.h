#pragma once

#include "engine/World.h"

using namespace engine;

/// Bars above and below a camera's picture on screens that are taller than it.
class CameraCrop : public Component {
    COMPONENT(CameraCrop, Component);

  public:
    Vec2 targetAspect{16, 9};
    void UpdateCrop();

  protected:
    void OnStarted() override { UpdateCrop(); }
};
