#pragma once

#include "engine/ui/Control.h"

namespace engine {

/// "Button": {"onClick": [{"on": "Shop", "do": "Shop.Buy", "with": 3}]}
class Button : public Control, public PointerClick {
    COMPONENT(Button, Control);

  public:
    Event<> onClick;
    bool byEscape = false;  ///< Escape presses it too, unless something lies over it

    /// As a tap does: nothing while it is disabled.
    void Click();
    /// Any of them was pressed, and has done what it does: whoever gives them a sound listens.
    static Event<>& OnPressed();
    void OnPointerClick(const PointerEvent&) override { Click(); }
    void OnSubmit() override { Click(); }
};

}  // namespace engine
