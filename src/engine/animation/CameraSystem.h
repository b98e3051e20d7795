// Moves the scene cameras, and real cameras along with them, when everything else has moved.
#pragma once

#include <vector>

#include "engine/World.h"

namespace engine {

class CameraBrain;
class VirtualCamera;

class CameraSystem : public System {
  public:
    void EndFrame() override;

  private:
    friend class CameraBrain;
    friend class VirtualCamera;
    struct Shaking {
        Vec3 point;
        float strength, radius, seconds, age;
    };
    std::vector<Ref<VirtualCamera>> cameras_;
    std::vector<Ref<CameraBrain>> brains_;
    std::vector<Shaking> shakings_;
    int activations_ = 0;
};

}  // namespace engine
