#pragma once

#include "engine/World.h"

using namespace engine;

/// Before a box: what is thrown at it hops over the rim and lands in it, though it flew too low or too slowly.
class CatchThrown : public Component {
    COMPONENT(CatchThrown, Component);

  public:
    Ref<Object> into;  ///< where it lands

  protected:
    void OnTriggerEnter(Ref<Collider> other) override;

  private:
    Vec3 FreeSpot() const;
};
