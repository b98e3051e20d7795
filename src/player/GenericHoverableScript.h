#pragma once

#include "engine/World.h"
#include "player/IHoverableObject.h"

using namespace engine;

/// Raises events while the player looks at its object.
class GenericHoverableScript : public Component, public IHoverableObject {
    COMPONENT(GenericHoverableScript, Component);

  public:
    Event<> OnHovered;
    float unhoveredExecuteDelay = 0;  ///< seconds; a new look within them changes nothing
    Event<> OnUnhovered;

    void Hovered() override;
    void Unhovered() override;

  protected:
    bool isHovered = false;

  private:
    int unhoverLater = -1;
};
