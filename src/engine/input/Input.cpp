/*
 * Passes the game's calls on to the InputSystem of the current world, which holds the state.
 * Questions read that state; made-up input, from on-screen controls, scripts or tests, is queued
 * as RawInput, while orders to an action go through Script. Controls may be given by name, which
 * ControlOf turns into the number that the state and the queue use. The player's changed bindings
 * become text in SaveRebinds and are put back by LoadRebinds.
 */
#include "engine/input/Input.h"

#include "engine/Log.h"
#include "engine/input/Controls.h"
#include "engine/input/InputSystem.h"

namespace engine {

using Kind = RawInput::Kind;

namespace {
InputSystem& State() { return World::Current().Get<InputSystem>(); }

void PressOf(int control, bool down) { State().Queue({Kind::Button, control, down}); }

// An unknown name is logged and becomes 0, so callers go on with control 0 instead of failing.
// Screen names don't come to that, as Find adds them, unless the part after the colon is empty.
int ControlOf(std::string_view name) {
    std::optional<int> control = controls::Find(name);
    if (!control) log::Error("Input: no control is named \"{}\"", name);
    return control.value_or(0);
}

/// One changed binding, as it is kept in the preferences.
struct SavedRebind {
    RECORD(SavedRebind);
    std::string action;
    std::string id;  ///< the binding's own control, which tells it apart within its action
    std::string path;
    std::string interactions, processors;  ///< part of the document's form, always empty
};
struct SavedRebinds {
    RECORD(SavedRebinds);
    std::vector<SavedRebind> bindings;
};
DESCRIBE(SavedRebind) { FIELDS(action, id, path, interactions, processors); }
DESCRIBE(SavedRebinds) { FIELDS(bindings); }
}  // namespace

// --- actions

Ref<InputAction> Input::Find(std::string_view name) { return Ref<InputAction>(State().FindAction(name)); }
const std::vector<InputAction*>& Input::Actions() { return State().Actions(); }
void Input::SetActions(const InputActions& actions) { State().SetActions(actions); }
void Input::Consume(std::string_view action) { State().Consume(action); }

// --- the player's own bindings

std::string Input::SaveRebinds() {
    SavedRebinds saved;
    for (InputAction* action : Actions()) {
        for (size_t i = 0; i < action->Bindings().size(); ++i) {
            // Only changed bindings are written: one that began as "key:Space" and is now "key:J"
            // is kept with the id "key:Space" and the path "key:J".
            if (action->IsRebound(int(i))) {
                saved.bindings.push_back({action->Name(), action->DefaultControl(int(i)), action->Bindings()[i].control, "", ""});
            }
        }
    }
    return ToText(saved);
}

void Input::LoadRebinds(const std::string& text) {
    SavedRebinds saved;
    // Empty or unreadable text leaves the bindings as they are.
    if (text.empty() || !FromText(saved, text, "key bindings")) return;
    for (InputAction* action : Actions()) {
        for (int i = 0; i < int(action->Bindings().size()); ++i) {
            // The reset comes first, so a binding the text doesn't mention returns to its default,
            // and the text replaces earlier changes instead of adding to them.
            action->ResetBinding(i);
            for (const SavedRebind& rebind : saved.bindings) {
                // Matched by the default control, not by position, so the player's choice survives
                // when an action's bindings are reordered. Entries that match nothing are passed
                // over, and of two for the same binding the later wins.
                if (rebind.action == action->Name() && rebind.id == action->DefaultControl(i)) action->Rebind(i, rebind.path);
            }
        }
    }
}

// There is one listener at a time: a second call replaces both the owner and the callback of the
// first.
void Input::ListenForControl(Thing* owner, std::function<void(std::string control)> heard) {
    State().listener = Ref<Thing>(owner);
    State().heard = std::move(heard);
}
std::string Input::ControlText(std::string_view control) {
    std::optional<int> found = controls::Find(control);
    return found ? controls::Text(*found) : std::string(control);
}

// --- raw state

bool Input::IsHeld(Key key) { return State().At(int(key)).down; }
bool Input::WasPressed(Key key) { return State().At(int(key)).down && !State().At(int(key)).downBefore; }
bool Input::WasReleased(Key key) { return !State().At(int(key)).down && State().At(int(key)).downBefore; }
// Key serves as a plain number here, so mouse, pad and screen controls pass through it as well;
// IsHeld turns it back into the same number.
bool Input::IsHeld(std::string_view control) { return IsHeld(Key(ControlOf(control))); }
bool Input::WasPressed(std::string_view control) { return WasPressed(Key(ControlOf(control))); }
Vec2 Input::Stick(std::string_view control) {
    return State().At(ControlOf(control)).value;
}
Vec2 Input::Wheel() { return State().At(controls::kMouseWheel).moved; }
const std::vector<Pointer>& Input::Pointers() { return State().pointers; }
Vec2 Input::PointerPosition() { return State().pointerPosition; }
const std::vector<Key>& Input::TypedKeys() { return State().typedKeys; }
const std::string& Input::TypedText() { return State().typedText; }
void Input::SetTyping(bool typing) { State().SetTyping(typing); }
bool Input::IsTyping() { return State().typing; }

// --- devices

Event<InputDevice>& Input::OnInput() { return State().onInput; }
InputDevice Input::LastDevice() { return State().lastDevice; }
void Input::SetCursorLocked(bool locked) { State().SetCursorLocked(locked); }
bool Input::IsCursorLocked() { return State().cursorLocked; }
void Input::SetCursorVisible(bool visible) { State().cursorVisible = visible; }

// --- on-screen controls

void Input::ScreenButton(std::string_view name, bool held) { PressOf(ControlOf("screen:" + std::string(name)), held); }
void Input::ScreenStick(std::string_view name, Vec2 value) { MoveStick("screen:" + std::string(name), value); }
void Input::ScreenMoved(std::string_view name, Vec2 pixels) {
    State().Queue({Kind::Movement, ControlOf("screen:" + std::string(name)), false, pixels});
}

// --- scripted play and tests

void Input::Press(std::string_view action) { State().Script(action, InputSystem::Order::Press); }
void Input::Hold(std::string_view action) { State().Script(action, InputSystem::Order::Hold); }
void Input::Release(std::string_view action) { State().Script(action, InputSystem::Order::Release); }
void Input::SetAxis(std::string_view action, Vec2 value) { State().ScriptAxis(action, value); }
void Input::PressKey(Key key) {
    PressOf(int(key), true);
    PressOf(int(key), false);
}
void Input::HoldKey(Key key, bool held) { PressOf(int(key), held); }
void Input::PressControl(std::string_view control) {
    PressOf(ControlOf(control), true);
    PressOf(ControlOf(control), false);
}
void Input::MoveStick(std::string_view control, Vec2 value) { State().Queue({Kind::Value, ControlOf(control), false, value}); }
void Input::TypeText(std::string_view text) {
    RawInput typed{Kind::Text};
    typed.text = text;
    State().Queue(std::move(typed));
}
void Input::MovePointer(Vec2 position) { State().Queue({Kind::MousePlace, 0, false, position}); }
void Input::MouseButton(bool down) { PressOf(controls::kMouseLeft, down); }
void Input::Click(Vec2 position) {
    // The pointer is queued first, so that the button goes down at the new place.
    MovePointer(position);
    MouseButton(true);
    MouseButton(false);
}
void Input::TouchDown(int finger, Vec2 position) { State().Queue({Kind::FingerDown, 0, false, position, finger}); }
void Input::TouchMove(int finger, Vec2 position) { State().Queue({Kind::FingerMove, 0, false, position, finger}); }
void Input::TouchUp(int finger) {
    RawInput up{Kind::FingerUp};
    up.finger = finger;
    // A lifted finger comes without a position here, and staysPut marks that.
    up.staysPut = true;
    State().Queue(std::move(up));
}
void Input::TurnWheel(Vec2 notches) { State().Queue({Kind::Movement, controls::kMouseWheel, false, notches}); }

}  // namespace engine
