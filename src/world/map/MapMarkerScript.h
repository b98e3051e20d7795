#pragma once

#include "engine/World.h"

namespace engine {
class Collider;
}
using namespace engine;

/// Stands where the player marked a point, and goes when they arrive.
class MapMarkerScript : public Component {
    COMPONENT(MapMarkerScript, Component);

  public:
    Ref<Collider> coll;    ///< a trigger
    float armDelay = 2;    ///< seconds, so that a marker put where the player stands stays

    /// false: the player can walk through it.
    void SetTrigger(bool active);

  protected:
    void OnTriggerEnter(Ref<Collider> other) override;

  private:
    int ltID = -1;
};
