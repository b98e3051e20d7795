/*
 * Remembers the toggle chosen last and switches the others off, with or without their events.
 */
#include "ui/widgets/SelectionToggleHandler.h"

DESCRIBE(SelectionToggleHandler) {
    FIELDS(toggleButtons);
    OPERATIONS(Initialize, UntoggleAll, UntoggleOtherButton, UntoggleOtherButtonAndCallEvent);
}

void SelectionToggleHandler::Initialize() {
    // Has to be cleared first, because UntoggleAll does nothing while a toggle is chosen.
    _currentToggle = nullptr;
    UntoggleAll();
}

void SelectionToggleHandler::UntoggleAll() {
    if (_currentToggle) return;
    for (const Ref<ButtonToggle>& toggle : toggleButtons) toggle->ForceToggleOff(true);
}

void SelectionToggleHandler::Choose(const Ref<ButtonToggle>& current, bool callEvents) {
    _currentToggle = current;
    for (const Ref<ButtonToggle>& toggle : toggleButtons) {
        // The chosen toggle is skipped, so its own state isn't touched here.
        if (toggle != current) toggle->ForceToggleOff(callEvents);
    }
}
