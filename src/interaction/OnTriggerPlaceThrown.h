#pragma once

#include "engine/World.h"

using namespace engine;

/// A zone that destroys, after a second, what is meant to end there.
class OnTriggerPlaceThrown : public Component {
    COMPONENT(OnTriggerPlaceThrown, Component);

  protected:
    void OnTriggerEnter(Ref<Collider> other) override;
};
