#pragma once

#include "engine/World.h"

namespace BuildSystem {

using namespace engine;

/// Flies a camera through a builder's scene: W A S D, and the mouse or the arrow keys to look.
class BuildWalker : public Component {
    COMPONENT(BuildWalker, Component);

  public:
    float MoveSpeed = 5;   ///< metres a second
    float RotSpeed = 90;   ///< degrees a second
    float camAngle = 70;   ///< degrees that it looks up and down at most
    float mouseSpeed = 0.2f;  ///< degrees for a pixel

    /// The mouse turns the view only while no menu needs it.
    void BlockCamera(bool isFree) { stopCamRotation = !isFree; }

  protected:
    void OnUpdate() override;

  private:
    float pitch = 20, yaw = 180;
    bool stopCamRotation = true;
};

}  // namespace BuildSystem
