#pragma once

#include "engine/World.h"

namespace BuildSystem {

using namespace engine;

/// Flies a camera through a builder's scene: W A S D, and the arrow keys to look.
class BuildWalker : public Component {
    COMPONENT(BuildWalker, Component);

  public:
    float MoveSpeed = 5;   ///< metres a second
    float RotSpeed = 90;   ///< degrees a second
    float camAngle = 70;   ///< degrees that it looks up and down at most

  protected:
    void OnUpdate() override;

  private:
    float pitch = 20, yaw = 180;
};

}  // namespace BuildSystem
