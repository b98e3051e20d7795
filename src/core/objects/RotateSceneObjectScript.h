#pragma once

#include "engine/World.h"

using namespace engine;

/// Turns its object to the pose of another.
class RotateSceneObjectScript : public Component {
    COMPONENT(RotateSceneObjectScript, Component);

  public:
    float rotInPlaceDur = 0.25f;  ///< seconds

    void SetRotInPlaceDur(float dur) { rotInPlaceDur = dur; }
    void RotateInPlace(Ref<Object> trans);
};
