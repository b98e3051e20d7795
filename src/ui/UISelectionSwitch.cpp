/*
 * Shows the button that matches the state and reports every Setup as 1 or 0, even if nothing
 * changed.
 */
#include "ui/UISelectionSwitch.h"

DESCRIBE(UISelectionSwitch) {
    FIELDS(onButton, offButton);
    OPERATIONS(OnClickBtn);
}

void UISelectionSwitch::Setup(bool on, bool pressedByUser) {
    if (onButton) onButton->object()->SetActive(on);
    if (offButton) offButton->object()->SetActive(!on);
    OnValueChanged(on ? 1 : 0, pressedByUser);
}
