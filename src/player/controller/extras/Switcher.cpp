/*
 * A press passes the cooldown, sets the state and, after eventDelay, fires the events for it.
 */
#include "player/controller/extras/Switcher.h"

DESCRIBE(Gaitwork::Extras::Switcher) {
    FIELDS(type, cooldown, eventDelay, disableOnSwitch, onByDefault, initialEvents, OnPress, EventOn, EventOff);
    OPERATIONS(Interact, SetState, InvokeEvents, SetActive);
}

namespace Gaitwork::Extras {

void Switcher::OnStarted() {
    currentState = type == SwitcherType::OnOn || onByDefault;
    // The first state is told at once, without eventDelay.
    if (type == SwitcherType::OnOff && initialEvents) InvokeEvents();
}

void Switcher::SetActive(bool value) {
    active = value;
    if (Ref<InteractReceiver> receiver = Get<InteractReceiver>()) receiver->SetEnabled(value);
}

void Switcher::Interact() {
    if (!active || Time::Now() < nextAllowPressTime) return;
    nextAllowPressTime = Time::Now() + cooldown;
    // Also disables the InteractReceiver beside it, so hovering stops too; the events of this
    // press still follow.
    if (disableOnSwitch) SetActive(false);
    SetState(type == SwitcherType::OnOn || !currentState);
}

void Switcher::SetState(bool value) {
    currentState = value;
    // InvokeEvents reads currentState when the delay ends, so a change made meanwhile is what gets
    // told.
    Tween::Later(object(), eventDelay, [self = Ref<Switcher>(this)] { self->InvokeEvents(); });
}

void Switcher::InvokeEvents() {
    OnPress(currentState);
    if (currentState) {
        EventOn();
    } else if (type == SwitcherType::OnOff) {
        EventOff();
    }
}

}  // namespace Gaitwork::Extras
