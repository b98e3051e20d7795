#pragma once

#include "engine/World.h"

namespace engine {
class Collider;
}
using namespace engine;

/// Below the ring: counts the balls that fall through.
class RingBasketScript : public Component {
    COMPONENT(RingBasketScript, Component);

  public:
    void TriggerEnter(Ref<Collider> other);  ///< for the event of the ring's trigger
};
