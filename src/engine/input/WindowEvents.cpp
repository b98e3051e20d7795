/*
 * Carries events from SDL into the InputSystem of the current world. TakeWindowEvents first tells
 * SDL which cursor and text mode the game wants, then polls until nothing is left, and Handle
 * translates each event into RawInput. Nothing here changes the state of a control: everything is
 * queued and takes effect in BeginFrame, in the order it came. Positions and directions are turned
 * so that up is positive. When a gamepad goes or the window loses the focus, releases are queued
 * in place of those that the device won't send.
 */
#include <SDL2/SDL.h>

#include <map>

#include "engine/Log.h"
#include "engine/input/Controls.h"
#include "engine/input/InputSystem.h"

namespace engine {

using Kind = RawInput::Kind;

namespace {

/// Pixels from the lower left corner; the window library counts from the upper left, in units of its own.
Vec2 ToPixels(SDL_Window* window, float x, float y) {
    // Ones rather than zeros, so that the division below holds without a window.
    int width = 1, height = 1, pixelsWide = 1, pixelsHigh = 1;
    if (window) {
        SDL_GetWindowSize(window, &width, &height);
        SDL_GetWindowSizeInPixels(window, &pixelsWide, &pixelsHigh);
    }
    // In a window of 800 x 600 units with 1600 x 1200 pixels, (100, 50) becomes (200, 1200 - 100)
    // = (200, 1100).
    return {x * float(pixelsWide) / float(width), float(pixelsHigh) - y * float(pixelsHigh) / float(height)};
}

Vec2 FingerPlace(const SDL_TouchFingerEvent& finger) {
    SDL_Window* window = SDL_GetWindowFromID(finger.windowID);
    int width = 1, height = 1;
    if (window) SDL_GetWindowSize(window, &width, &height);
    // SDL gives fingers as a share of the window, from 0 to 1, so they are first brought to its
    // units: 0.25 of 800 is 200.
    return ToPixels(window, finger.x * float(width), finger.y * float(height));
}

int MouseButton(int button) {
    switch (button) {
        case SDL_BUTTON_LEFT: return controls::kMouseLeft;
        case SDL_BUTTON_RIGHT: return controls::kMouseRight;
        case SDL_BUTTON_MIDDLE: return controls::kMouseMiddle;
        case SDL_BUTTON_X1: return controls::kMouseBack;
        case SDL_BUTTON_X2: return controls::kMouseForward;
        default: return 0;
    }
}

// SDL reports one axis at a time. The last place of both sticks is kept here, so that each event
// can pass on a whole stick.
struct Gamepad {
    SDL_GameController* device;
    Vec2 left{0}, right{0};
};
std::map<SDL_JoystickID, Gamepad>& Gamepads() {
    static std::map<SDL_JoystickID, Gamepad> gamepads;
    return gamepads;
}

void MoveAxis(InputSystem& input, const SDL_ControllerAxisEvent& event) {
    auto gamepad = Gamepads().find(event.which);
    if (gamepad == Gamepads().end()) return;
    // SDL's range is -32768 to 32767, so the far negative end comes out a hair beyond -1.
    float value = float(event.value) / 32767;
    Vec2& left = gamepad->second.left;
    Vec2& right = gamepad->second.right;
    auto tell = [&](int control, Vec2 place) { input.Queue({Kind::Value, control, false, place}); };
    switch (event.axis) {
        case SDL_CONTROLLER_AXIS_LEFTX: left.x = value; return tell(controls::kPadLeftStick, left);
        case SDL_CONTROLLER_AXIS_LEFTY: left.y = -value; return tell(controls::kPadLeftStick, left);
        case SDL_CONTROLLER_AXIS_RIGHTX: right.x = value; return tell(controls::kPadRightStick, right);
        case SDL_CONTROLLER_AXIS_RIGHTY: right.y = -value; return tell(controls::kPadRightStick, right);
        case SDL_CONTROLLER_AXIS_TRIGGERLEFT: return tell(controls::kPadLeftTrigger, {value, 0});
        case SDL_CONTROLLER_AXIS_TRIGGERRIGHT: return tell(controls::kPadRightTrigger, {value, 0});
        default: return;
    }
}

/// A device that goes, or a window that loses the keyboard, will not tell that its buttons were let go.
void LetGoOf(InputSystem& input, int from, int to) {
    for (int control = from; control < to; ++control) {
        if (input.At(control).down) input.Queue({Kind::Button, control, false});
        if (input.At(control).value != Vec2(0)) input.Queue({Kind::Value, control});
    }
}

void Handle(InputSystem& input, const SDL_Event& event) {
    switch (event.type) {
        case SDL_KEYDOWN:
        case SDL_KEYUP:
            // Scancodes serve directly as control numbers; from kMouseLeft on the numbers mean
            // other controls, so higher codes are dropped. Repeats of a held key are queued as
            // well, and TakeButton makes typed keys of them.
            if (int(event.key.keysym.scancode) < controls::kMouseLeft) {
                input.Queue({Kind::Button, event.key.keysym.scancode, event.type == SDL_KEYDOWN});
            }
            break;
        case SDL_TEXTINPUT: {
            RawInput text{Kind::Text};
            text.text = event.text.text;
            input.Queue(std::move(text));
            break;
        }
        case SDL_MOUSEMOTION:
            // SDL also makes mouse events out of touches. The fingers report themselves, so these
            // would count twice.
            if (event.motion.which == SDL_TOUCH_MOUSEID) break;
            // The movement drives actions, the place below moves the pointer; y is negated because
            // SDL counts downwards.
            input.Queue({Kind::Movement, controls::kMouseMove, false, {event.motion.xrel, -event.motion.yrel}});
            // While it is locked the cursor has no place that means anything.
            if (!input.cursorLocked) {
                Vec2 place = ToPixels(SDL_GetWindowFromID(event.motion.windowID), float(event.motion.x), float(event.motion.y));
                input.Queue({Kind::MousePlace, 0, false, place});
            }
            break;
        case SDL_MOUSEBUTTONDOWN:
        case SDL_MOUSEBUTTONUP:
            if (event.button.which == SDL_TOUCH_MOUSEID) break;
            // 0 means a button that has no control here, and is skipped.
            if (int button = MouseButton(event.button.button)) {
                input.Queue({Kind::Button, button, event.type == SDL_MOUSEBUTTONDOWN});
            }
            break;
        case SDL_MOUSEWHEEL:
            if (event.wheel.which == SDL_TOUCH_MOUSEID) break;
            input.Queue({Kind::Movement, controls::kMouseWheel, false, {event.wheel.preciseX, event.wheel.preciseY}});
            break;
        case SDL_FINGERDOWN:
        case SDL_FINGERMOTION:
        case SDL_FINGERUP: {
            Kind kind = event.type == SDL_FINGERDOWN ? Kind::FingerDown
                        : event.type == SDL_FINGERUP ? Kind::FingerUp
                                                     : Kind::FingerMove;
            input.Queue({kind, 0, false, FingerPlace(event.tfinger), event.tfinger.fingerId});
            break;
        }
        case SDL_CONTROLLERDEVICEADDED:
            if (SDL_GameController* device = SDL_GameControllerOpen(event.cdevice.which)) {
                // When a device is added, which is its index; in all later events it is the
                // instance id. The map needs the latter, or neither axes nor removal would find
                // the gamepad.
                Gamepads()[SDL_JoystickInstanceID(SDL_GameControllerGetJoystick(device))] = {device};
            }
            break;
        case SDL_CONTROLLERDEVICEREMOVED:
            if (auto gone = Gamepads().find(event.cdevice.which); gone != Gamepads().end()) {
                SDL_GameControllerClose(gone->second.device);
                Gamepads().erase(gone);
                LetGoOf(input, controls::kPadSouth, controls::kFirstScreen);
            }
            break;
        case SDL_CONTROLLERBUTTONDOWN:
        case SDL_CONTROLLERBUTTONUP:
            // The pad's controls are numbered in SDL's order from kPadSouth: button 0 is kPadSouth
            // itself, button 1 the next. Buttons after the right of the directional pad have no
            // number in that row.
            if (event.cbutton.button <= SDL_CONTROLLER_BUTTON_DPAD_RIGHT) {
                input.Queue({Kind::Button, controls::kPadSouth + event.cbutton.button, event.type == SDL_CONTROLLERBUTTONDOWN});
            }
            break;
        case SDL_CONTROLLERAXISMOTION: MoveAxis(input, event.caxis); break;
        case SDL_WINDOWEVENT:
            if (event.window.event == SDL_WINDOWEVENT_FOCUS_LOST) {
                // Everything numbered below the pads: keys and mouse buttons.
                LetGoOf(input, 0, controls::kPadSouth);
                input.LiftFingers();
            }
            break;
        default: break;
    }
}

/// The window library keeps these for itself; they are told to it when they change.
void ApplyCursor(const InputSystem& input) {
    // Compared first, so that SDL is called only on a change, not in every frame.
    if (bool(SDL_GetRelativeMouseMode()) != input.cursorLocked) SDL_SetRelativeMouseMode(SDL_bool(input.cursorLocked));
    if ((SDL_ShowCursor(SDL_QUERY) == SDL_ENABLE) != input.cursorVisible) SDL_ShowCursor(input.cursorVisible ? SDL_ENABLE : SDL_DISABLE);
    if (bool(SDL_IsTextInputActive()) != input.typing) input.typing ? SDL_StartTextInput() : SDL_StopTextInput();
}

}  // namespace

bool TakeWindowEvents() {
    // Without SDL's video there is no window to close, so the loop goes on; scripted input still
    // works, as it is queued directly.
    if (!SDL_WasInit(SDL_INIT_VIDEO)) return true;
    // Started on the first call that finds it missing. SDL then reports gamepads that are already
    // plugged in as added, so they need no search of their own.
    if (!SDL_WasInit(SDL_INIT_GAMECONTROLLER)) SDL_InitSubSystem(SDL_INIT_GAMECONTROLLER);
    InputSystem& input = World::Current().Get<InputSystem>();
    // Before polling, so that the mode chosen during the last frame is in force for what is
    // fetched now.
    ApplyCursor(input);
    bool open = true;
    SDL_Event event;
    while (SDL_PollEvent(&event)) {
        // The rest of the events is still taken in after the window was closed; the caller learns
        // of it at the end.
        if (event.type == SDL_QUIT) open = false;
        Handle(input, event);
    }
    return open;
}

}  // namespace engine
