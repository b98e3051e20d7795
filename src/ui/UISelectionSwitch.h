// On or off: two buttons of which one shows.
#pragma once

#include "engine/ui/Button.h"

using namespace engine;

class UISelectionSwitch : public Component {
    COMPONENT(UISelectionSwitch, Component);

  public:
    Ref<Button> onButton, offButton;
    Event<int, bool> OnValueChanged;  ///< 1 or 0, and whether the player pressed it

    void Setup(bool on, bool pressedByUser);
    void OnClickBtn(bool on) { Setup(on, true); }
};
