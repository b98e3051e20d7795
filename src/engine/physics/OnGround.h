// Sets its object down on what is below it when the scene begins, so that files needn't know the height of the land.
// Files write `"onGround": true` on the object.
#pragma once

#include "engine/Component.h"

namespace engine {

class OnGround : public Component {
    COMPONENT(OnGround, Component);

  public:
    float from = 3;    ///< metres above the object's own place where the look down begins
    float reach = 60;  ///< metres below it where it ends; nothing found leaves the object where it is

    void SetDown();

  protected:
    void OnStarted() override { SetDown(); }
    int StartOrder() const override { return -1000; }  // others look at where things stand
};

}  // namespace engine
