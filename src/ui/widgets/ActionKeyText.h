#pragma once

#include "engine/World.h"
#include "engine/input/Input.h"

using namespace engine;

/// Writes the key that drives an action into the Text beside it, or the button of the gamepad while the player
/// holds one.
class ActionKeyText : public Component {
    COMPONENT(ActionKeyText, Component);

  public:
    std::string action;
    bool isEmptyWithout = false;  ///< when the device in hand has no key for it; else a dash

  protected:
    void OnEnabled() override;
    void OnDisabled() override;

  private:
    void Heard(InputDevice device);
    void Write();
    bool isGamepad = false;
};
