/*
 * Picks the first set of objects from the last device used, then follows the input events and
 * swaps the two sets when touch gives way to something else or returns.
 */
#include "ui/UIShownByDevice.h"

DESCRIBE(UIShownByDevice) {
    FIELDS(withTouch, withKeys);
}

void UIShownByDevice::OnStarted() {
    const InputDevice last = Input::LastDevice();
    Show(last != InputDevice::Mouse && last != InputDevice::Gamepad);
    Input::OnInput().Add(this, &UIShownByDevice::Heard);
}

void UIShownByDevice::Heard(InputDevice device) {
    bool touch = device == InputDevice::Touch;
    // Further input of the same kind leaves the objects alone.
    if (touch != isTouch) Show(touch);
}

void UIShownByDevice::Show(bool touch) {
    isTouch = touch;
    for (const Ref<Object>& one : withTouch) one->SetActive(touch);
    for (const Ref<Object>& one : withKeys) one->SetActive(!touch);
}
