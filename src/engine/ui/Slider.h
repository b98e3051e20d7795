// A value set by dragging a handle, or only shown: a bar.
#pragma once

#include "engine/ui/Control.h"
#include "engine/ui/Rect.h"

namespace engine {

ENUM(SliderDirection, ToRight, ToLeft, ToTop, ToBottom);

class Slider : public Control, public PointerDrag {
    COMPONENT(Slider, Control);

  public:
    float least = 0, most = 1;
    float value = 0;
    bool wholeNumbers = false;
    float step = 0;                   ///< by a key; a tenth of the range when 0
    SliderDirection direction = SliderDirection::ToRight;
    Ref<Rect> filled;                 ///< its anchors span the share reached
    Ref<Rect> handle;                 ///< stands at the end of that share
    Event<float> onChanged;

    void SetValue(float newValue);    ///< kept in range; raises onChanged when it differs
    void SetValueQuietly(float newValue);
    void SetRange(float newLeast, float newMost);
    float Share() const;              ///< 0..1

    void OnPointerDown(const PointerEvent&) override;
    void OnDrag(const PointerEvent&) override;
    bool DragsAtOnce() const override { return true; }
    bool OnStep(Vec2 step) override;

  private:
    friend class UiLayout;
    void Show();                      ///< moves the parts to the value
    void Follow(const PointerEvent&);
};

}  // namespace engine
