#pragma once

#include "engine/World.h"

using namespace engine;

/// A volume below or around the world that brings the player back.
class PlayerOutOfBoundsTeleport : public Component {
    COMPONENT(PlayerOutOfBoundsTeleport, Component);

  public:
    Ref<Object> targetTeleport;

  protected:
    void OnTriggerEnter(Ref<Collider> other) override;
};
