/*
 * Passes on a press, first to the button's own event and then to the one that buttons share.
 */
#include "engine/ui/Button.h"

namespace engine {

DESCRIBE(Button) {
    FIELDS(onClick, byEscape);
    OPERATIONS(Click);
}

Event<>& Button::OnPressed() {
    static PerWorld<Event<>> pressed;
    return *pressed;
}

void Button::Click() {
    if (!IsRunning() || !IsInteractable()) return;
    onClick.Raise();
    OnPressed().Raise();
}

}  // namespace engine
