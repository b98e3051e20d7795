#pragma once

#include "engine/World.h"
#include "player/IPunchableObject.h"

using namespace engine;

/// Raises an event when the player hits its object.
class GenericPunchableScript : public Component, public IPunchableObject {
    COMPONENT(GenericPunchableScript, Component);

  public:
    Event<> OnPunched;
    bool Punched(bool is1HitPunch) override;
};
