// Controls under the player's thumbs. They feed the on-screen controls of the input system, which drive
// actions like any key: "screen:Jump" hears the TouchButton with the control "Jump".
#pragma once

#include "engine/ui/Control.h"
#include "engine/ui/Rect.h"

namespace engine {

/// Held as long as the finger stays, wherever it wanders.
class TouchButton : public Control {
    COMPONENT(TouchButton, Control);

  public:
    std::string control;

    void OnPointerDown(const PointerEvent&) override;
    void OnPointerUp(const PointerEvent&) override;
    void OnSubmit() override {}

  protected:
    void OnDisabled() override;
};

/// Pushed in any direction. Its rectangle is where a finger may begin.
class TouchStick : public Component, public PointerPress, public PointerDrag {
    COMPONENT(TouchStick, Component);

  public:
    std::string control;
    float reach = 110;       ///< units from the middle to fully pushed
    Ref<Rect> base;          ///< comes to where the finger lands, and goes back when it is lifted
    Ref<Rect> knob;          ///< below the base; follows the finger

    Vec2 Value() const { return value_; }
    bool DragsAtOnce() const override { return true; }
    void OnPointerDown(const PointerEvent&) override;
    void OnPointerUp(const PointerEvent&) override;
    void OnDrag(const PointerEvent&) override;

  protected:
    void OnDisabled() override;

  private:
    void Push(Vec2 value);
    Vec2 value_{0}, middle_{0}, home_{0};
    int finger_ = -1;
};

/// Turns the view: tells how far the finger moved, in units, so that all screens turn alike.
class TouchLook : public Component, public PointerDrag {
    COMPONENT(TouchLook, Component);

  public:
    std::string control;

    bool DragsAtOnce() const override { return true; }
    void OnDrag(const PointerEvent&) override;
};

}  // namespace engine
