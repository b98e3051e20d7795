// The controls of all devices, each with a number.
#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/input/Input.h"

namespace engine::controls {

/// What a control tells.
enum class Shape {
    Button,   ///< held or not
    Trigger,  ///< 0..1
    Stick,    ///< two values up to 1, until they change
    Movement, ///< how far it moved this frame
    Screen,   ///< an on-screen control: any of these
};

enum MouseControl { kMouseLeft = 512, kMouseRight, kMouseMiddle, kMouseBack, kMouseForward, kMouseMove, kMouseWheel };
enum PadControl {
    kPadSouth = 528, kPadEast, kPadWest, kPadNorth, kPadSelect, kPadGuide, kPadStart, kPadLeftStickPress,
    kPadRightStickPress, kPadLeftShoulder, kPadRightShoulder, kPadUp, kPadDown, kPadLeft, kPadRight,
    kPadLeftTrigger = 560, kPadRightTrigger, kPadLeftStick, kPadRightStick,
};
/// On-screen controls are numbered from here as their names come up.
constexpr int kFirstScreen = 1024;

std::optional<int> Find(std::string_view name);
std::string Name(int control);
std::string Text(int control);
Shape ShapeOf(int control);
InputDevice DeviceOf(int control);

}  // namespace engine::controls
