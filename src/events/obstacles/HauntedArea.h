#pragma once

#include "engine/World.h"

using namespace engine;

/// Customers who enter it take fright; where there is another way, people take that. On a trigger, with a zone of
/// the ground round it.
class HauntedArea : public Component {
    COMPONENT(HauntedArea, Component);

  protected:
    void OnEnabled() override;
    void OnTriggerEnter(Ref<Collider> other) override;
};
