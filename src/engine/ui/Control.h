// The base of everything that can be pressed: shows whether it is idle, pointed at, pressed or disabled, and
// can be reached by keys.
#pragma once

#include "engine/ui/Graphic.h"
#include "engine/ui/PointerEvents.h"

namespace engine {

class Control : public Component, public PointerHover, public PointerPress, public KeySelect {
    COMPONENT(Control, Component);

  public:
    bool interactable = true;
    bool takesKeys = true;            ///< false: for fingers and the mouse only
    Ref<Graphic> target;              ///< shows the state by its tint; unset: all on the object and below
    Paint highlighted{1.08f, 1.08f, 1.08f, 1};
    Paint pressed{0.82f, 0.82f, 0.82f, 1};
    Paint disabled{1, 1, 1, 1};       ///< besides all turning grey
    float pressedScale = 0.95f;       ///< drawn so large while pressed, with all below
    float highlightedScale = 1;
    float fadeTime = 0.08f;           ///< real seconds
    /// Where direction keys lead; the nearest control in that direction when unset.
    Ref<Control> left, right, up, down;

    bool IsInteractable() const;      ///< its own flag and those of all groups above
    void SetInteractable(bool on);
    bool IsPressed() const { return isPressed_; }
    bool IsSelected() const;
    void Select();                    ///< as if reached by a key

    void OnPointerEnter(const PointerEvent&) override;
    void OnPointerExit(const PointerEvent&) override;
    void OnPointerDown(const PointerEvent&) override;
    void OnPointerUp(const PointerEvent&) override;
    void OnSelected() override;
    void OnDeselected() override;

  protected:
    friend class UiSystem;
    friend class UiPainting;
    void OnDisabled() override;

  private:
    /// Moves the look towards the present state.
    void UpdateLook(float realSeconds, bool groupsAllow);

    bool isPressed_ = false;
    bool isHovered_ = false;
    Color tint_;
    float grey_ = 0;
    float scale_ = 1;
};

}  // namespace engine
