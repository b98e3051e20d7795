/*
 * Keeps the state of a pressable control and turns it into a look. The pointer callbacks only set
 * flags for hover and press; UpdateLook later picks tint, scale and greyness from these and moves
 * the shown values towards them. Selection isn't stored here but asked from Ui.
 */
#include "engine/ui/Control.h"

#include <algorithm>

#include "engine/ui/Canvas.h"
#include "engine/ui/Ui.h"
#include "engine/ui/UiSystem.h"

namespace engine {

DESCRIBE(Control) {
    FIELDS(interactable, takesKeys, target, highlighted, pressed, disabled, pressedScale, highlightedScale,
           fadeTime, left, right, up, down);
    OPERATIONS(SetInteractable, Select);
}

bool Control::IsInteractable() const {
    if (!interactable) return false;
    for (const Object* at = object(); at; at = at->Parent().Get()) {
        Ref<CanvasGroup> group = at->Get<CanvasGroup>();
        // A disabled group is passed over whole, so its ignoresParents doesn't end the climb
        // either.
        if (!group || !group->IsEnabled()) continue;
        if (!group->interactable || !group->listens) return false;
        if (group->ignoresParents) break;
    }
    return true;
}

void Control::SetInteractable(bool on) {
    interactable = on;
}
bool Control::IsSelected() const {
    return Ui::Selected() == this;
}
void Control::Select() {
    Ui::Select(this);
}

void Control::OnPointerEnter(const PointerEvent&) {
    isHovered_ = true;
}
void Control::OnPointerExit(const PointerEvent&) {
    isHovered_ = false;
}
void Control::OnPointerDown(const PointerEvent&) {
    isPressed_ = IsInteractable();
}
void Control::OnPointerUp(const PointerEvent&) {
    isPressed_ = false;
}
void Control::OnSelected() {}
void Control::OnDeselected() {}

// The look jumps back to idle without a fade, so that the control doesn't come back half tinted
// when it is enabled again.
void Control::OnDisabled() {
    isPressed_ = isHovered_ = false;
    tint_ = Color();
    grey_ = 0;
    scale_ = 1;
    TheWorld().Get<UiSystem>().Lose(*this);
}

void Control::UpdateLook(float realSeconds, bool groupsAllow) {
    Color tint;
    float scale = 1, grey = 0;
    if (!interactable || !groupsAllow) {
        tint = disabled;
        grey = 1;
        // Dropped here, or a control disabled under the finger would look pressed again once it is
        // allowed.
        isPressed_ = false;
    } else if (isPressed_) {
        tint = pressed;
        scale = pressedScale;
    } else if (isHovered_ || IsSelected()) {
        tint = highlighted;
        scale = highlightedScale;
    }
    // A frame of 0.02 s with a fadeTime of 0.08 covers a quarter of what is left. A frame longer
    // than the fade, or a fadeTime of 0, arrives at once.
    float share = fadeTime > 0 ? std::min(realSeconds / fadeTime, 1.f) : 1.f;
    tint_ = share < 1 ? Lerp(tint_, tint, share) : tint;
    grey_ = grey_ + (grey - grey_) * share;
    scale_ = share < 1 ? Lerp(scale_, scale, share) : scale;
    if (Graphic* shown = target.Get()) shown->stateTint_ = tint_;
}

}  // namespace engine
