/*
 * Keeps an on/off state that presses and forced changes both set through Set.
 */
#include "ui/widgets/ButtonToggle.h"

DESCRIBE(ButtonToggle) {
    FIELDS(ToggleON, ToggleOFF, onToggleON, onToggleOFF, alwaysToggle);
    OPERATIONS(OnToggle, ForceToggleOn, ForceToggleOff);
}

void ButtonToggle::OnToggle() {
    if (!_isToggle || !alwaysToggle) Set(!_isToggle, true);
}

void ButtonToggle::Set(bool on, bool callEvent) {
    _isToggle = on;
    if (ToggleON) ToggleON->SetActive(on);
    if (ToggleOFF) ToggleOFF->SetActive(!on);
    // Comes last, so that listeners find the new state and look in place.
    if (callEvent) (on ? onToggleON : onToggleOFF)();
}
