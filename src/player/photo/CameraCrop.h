#pragma once

#include "engine/World.h"

using namespace engine;

/// Keeps what a camera frames on screens that are taller than it: with bars above and below its picture.
class CameraCrop : public Component {
    COMPONENT(CameraCrop, Component);

  public:
    Vec2 targetAspect{16, 9};
    void UpdateCrop();

  protected:
    void OnStarted() override;
    void OnUpdate() override { UpdateCrop(); }  // windows change their size

  private:
    Vec4 whole{0, 0, 1, 1};  ///< the camera's own part of the screen
};
