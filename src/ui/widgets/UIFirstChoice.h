#pragma once

#include "engine/World.h"

namespace engine {
class Control;
}
using namespace engine;

/// On the control that keys and gamepads begin at whenever it appears; on a panel: at the upper left control
/// within, unless one beside it was chosen. Of several, the last.
class UIFirstChoice : public Component {
    COMPONENT(UIFirstChoice, Component);

  protected:
    void OnEnabled() override;
    void OnUpdate() override;

  private:
    Ref<Control> OnTop() const;
    Ref<Control> FirstWithin();
    bool isNew = false, isPlaced = false;
    double givesUpAt = 0;
};
