#pragma once

#include "engine/input/Input.h"
#include "engine/World.h"

using namespace engine;

/// Shows the buttons for thumbs or the names of keys, whichever the player uses now. Thumbs at first, unless a mouse or
/// gamepad was used before.
class UIShownByDevice : public Component {
    COMPONENT(UIShownByDevice, Component);

  public:
    std::vector<Ref<Object>> withTouch, withKeys;

  protected:
    void OnStarted() override;

  private:
    void Heard(InputDevice device);
    void Show(bool touch);
    bool isTouch = true;
};
