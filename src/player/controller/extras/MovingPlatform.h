#pragma once

#include "engine/World.h"

namespace engine {
class RigidBody;
}
using namespace engine;

namespace Gaitwork::Extras {

/// Goes to and fro, and turns; whoever stands on it rides along.
class MovingPlatform : public Component {
    COMPONENT(MovingPlatform, Component);

  public:
    float speed = 0;      ///< metres a second on average
    Vec3 moveOffset{0};   ///< of the far end, in the world
    float rest = 0;       ///< seconds that it waits at each end
    Vec3 rotate{0};       ///< degrees a second about its own axes

  protected:
    void OnStarted() override;
    void OnFixedStep() override;

  private:
    Vec3 startPosition{0};
    Ref<RigidBody> rb;
};

}  // namespace Gaitwork::Extras
