#pragma once

#include "engine/World.h"

using namespace engine;

/// A button that is on or off, with a look for each.
class ButtonToggle : public Component {
    COMPONENT(ButtonToggle, Component);

  public:
    Ref<Object> ToggleON, ToggleOFF;  ///< what shows in each state; either may be unset
    Event<> onToggleON, onToggleOFF;
    bool alwaysToggle = false;        ///< once on, a press leaves it on: one of a group

    void OnToggle();  ///< the player pressed it
    void ForceToggleOn(bool callOnToggleEvent) { Set(true, callOnToggleEvent); }
    void ForceToggleOff(bool callOnToggleEvent) { Set(false, callOnToggleEvent); }
    bool isToggle() const { return _isToggle; }

  private:
    void Set(bool on, bool callEvent);
    bool _isToggle = false;
};
