/*
 * Keeps a text in step with the device used last. It is written on enabling, which also catches a
 * switch that happened while disabled, and again at each change to or from the gamepad.
 */
#include "ui/widgets/ActionKeyText.h"

#include "engine/ui/Text.h"
#include "player/controller/InputManager.h"

DESCRIBE(ActionKeyText) {
    FIELDS(action, isEmptyWithout);
}

void ActionKeyText::OnEnabled() {
    isGamepad = Input::LastDevice() == InputDevice::Gamepad;
    Write();
    Input::OnInput().Add(this, &ActionKeyText::Heard);
}

void ActionKeyText::OnDisabled() {
    Input::OnInput().Remove(this, &ActionKeyText::Heard);
}

void ActionKeyText::Heard(InputDevice device) {
    // Keyboard, mouse and touch count as one here, so changing between them writes nothing.
    if ((device == InputDevice::Gamepad) == isGamepad) return;
    isGamepad = !isGamepad;
    Write();
}

void ActionKeyText::Write() {
    Ref<InputAction> found = Input::Find(action);
    // An unknown action leaves the text as it was.
    if (!found) return;
    const bool hasKey = Gaitwork::InputManager::FindBinding(*found, isGamepad) >= 0;
    Get<Text>()->text = hasKey || !isEmptyWithout ? Gaitwork::InputManager::KeyText(*found, isGamepad) : "";
}
