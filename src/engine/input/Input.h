// Everything the player does with hands: named actions, and the raw state of keys, pointers and touches.
// All of it changes once a frame, at its beginning. A control changes at most once in a frame, so that
// no short tap is lost.
#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/Math.h"
#include "engine/input/InputAction.h"
#include "engine/input/Key.h"

namespace engine {

ENUM(InputDevice, Keyboard, Mouse, Gamepad, Touch);

/// The mouse or a finger. Positions are pixels from the lower left corner of the window.
struct Pointer {
    int id = 0;  ///< 0 for the mouse; a finger keeps its number until it is lifted
    Vec2 position{0};
    Vec2 moved{0};          ///< since the last frame
    bool down = false;      ///< the left button, or the finger
    bool pressed = false;   ///< this frame
    bool released = false;  ///< this frame; a finger is listed for the last time
};

class Input {
  public:
    // --- actions
    static Ref<InputAction> Find(std::string_view name);  ///< absent when no action has the name
    static const std::vector<InputAction*>& Actions();
    /// Replaces all actions; the world begins with those of assets/input/actions.json.
    static void SetActions(const InputActions& actions);
    /// What now drives the action counts for nothing until it is let go: the key that closed a screen
    /// must not also make the player jump.
    static void Consume(std::string_view action);

    // --- the player's own bindings
    static std::string SaveRebinds();  ///< JSON: {"bindings": [{"action", "id", "path", ...}]}
    /// Replaces all changes made before. Entries that fit nothing are skipped; an empty text changes nothing.
    static void LoadRebinds(const std::string& text);
    /// Calls back once with the next control that the player presses, or with "" after Escape.
    /// Meanwhile no action hears anything.
    static void ListenForControl(Thing* owner, std::function<void(std::string control)> heard);
    /// For people to read: "Left Shift", "Mouse Right", "Pad South".
    static std::string ControlText(std::string_view control);

    // --- raw state, untouched by what is enabled
    static bool IsHeld(Key key);
    static bool WasPressed(Key key);
    static bool WasReleased(Key key);
    static bool IsHeld(std::string_view control);
    static bool WasPressed(std::string_view control);
    static Vec2 Stick(std::string_view control);  ///< where it is: each way up to 1
    static Vec2 Wheel();  ///< notches this frame: up and right are positive
    /// The mouse first, unless it is locked, then all fingers.
    static const std::vector<Pointer>& Pointers();
    static Vec2 PointerPosition();  ///< of the one that moved or pressed last
    /// One key of a text being typed, in the order they came; repeats of held keys are among them.
    static const std::vector<Key>& TypedKeys();
    static const std::string& TypedText();  ///< UTF-8, this frame
    /// While a text field is open keys write text and drive no action. Shows the keyboard of a phone.
    static void SetTyping(bool typing);
    static bool IsTyping();

    // --- devices
    static Event<InputDevice>& OnInput();  ///< for every piece of input
    static InputDevice LastDevice();       ///< Keyboard until something comes
    /// A locked cursor is hidden and its movement turns the view. Mouse controls drive actions only while it
    /// is locked; else they belong to the screen.
    static void SetCursorLocked(bool locked);
    static bool IsCursorLocked();
    static void SetCursorVisible(bool visible);

    // --- on-screen controls: a button, a stick or a look area tells what its finger does
    static void ScreenButton(std::string_view name, bool held);
    static void ScreenStick(std::string_view name, Vec2 value);   ///< each way up to 1; stays until changed
    static void ScreenMoved(std::string_view name, Vec2 pixels);  ///< adds up within a frame

    // --- scripted play and tests; each acts from the next frame on
    static void Press(std::string_view action);  ///< for one frame
    static void Hold(std::string_view action);
    static void Release(std::string_view action);
    static void SetAxis(std::string_view action, Vec2 value);  ///< stays until changed
    static void SetAxis(std::string_view action, float value) { SetAxis(action, Vec2(value, 0)); }
    static void PressKey(Key key);  ///< down, and up one frame later
    static void HoldKey(Key key, bool held = true);
    static void PressControl(std::string_view control);  ///< any button, as from the device itself
    static void MoveStick(std::string_view control, Vec2 value);
    static void TypeText(std::string_view text);
    static void MovePointer(Vec2 position);
    static void MouseButton(bool down);  ///< the left one
    static void Click(Vec2 position);    ///< down next frame, up in the one after
    static void TouchDown(int finger, Vec2 position);
    static void TouchMove(int finger, Vec2 position);
    static void TouchUp(int finger);
    static void TurnWheel(Vec2 notches);
};

/// For the program's loop, before each frame: takes in all that came from the window and the devices.
/// False when the player closed the window.
bool TakeWindowEvents();

}  // namespace engine
