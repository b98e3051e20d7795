#pragma once

#include "engine/World.h"

using namespace engine;

/// Customers who enter it run away in fear. On a trigger.
class HauntedArea : public Component {
    COMPONENT(HauntedArea, Component);

  protected:
    void OnTriggerEnter(Ref<Collider> other) override;
};
