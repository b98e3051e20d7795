// Strolls about: to somewhere near, a rest, and on.
#pragma once

#include "engine/World.h"

using namespace engine;

class Wander : public Component {
    COMPONENT(Wander, Component);

  public:
    Vec3 area{30, 0, 1};   ///< metres to each side of where it began
    Vec2 restDuration{2, 8};  ///< seconds: from, to

  protected:
    void OnStarted() override;

  private:
    Routine Stroll();
    Vec3 home{0};
};
