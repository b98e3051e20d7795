#include "engine/ui/Button.h"

namespace engine {

DESCRIBE(Button) {
    FIELDS(onClick, byEscape);
    OPERATIONS(Click);
}

void Button::Click() {
    if (IsRunning() && IsInteractable()) onClick.Raise();
}

}  // namespace engine
