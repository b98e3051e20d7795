/*
 * Turns names such as "pad:South" into numbers and back, and tells from a number its shape and
 * device. The part before the colon chooses where to look, so "Left" can be both a mouse button
 * and a pad button. Mouse and pad names come from fixed tables and keys from the Key enum, while
 * names of on-screen controls are collected in a list that Find extends and Name reads. The
 * numbers lie in ranges by device, which Name, ShapeOf and DeviceOf rely on.
 */
#include "engine/input/Controls.h"

#include <algorithm>
#include <cctype>

namespace engine::controls {

namespace {
struct Named {
    std::string_view name;
    int control;
};
constexpr Named kMouse[] = {{"Left", kMouseLeft},       {"Right", kMouseRight}, {"Middle", kMouseMiddle}, {"Back", kMouseBack},
                            {"Forward", kMouseForward}, {"Move", kMouseMove},   {"Wheel", kMouseWheel}};
constexpr Named kPad[] = {{"South", kPadSouth},
                          {"East", kPadEast},
                          {"West", kPadWest},
                          {"North", kPadNorth},
                          {"Select", kPadSelect},
                          {"Guide", kPadGuide},
                          {"Start", kPadStart},
                          {"LeftStickPress", kPadLeftStickPress},
                          {"RightStickPress", kPadRightStickPress},
                          {"LeftShoulder", kPadLeftShoulder},
                          {"RightShoulder", kPadRightShoulder},
                          {"Up", kPadUp},
                          {"Down", kPadDown},
                          {"Left", kPadLeft},
                          {"Right", kPadRight},
                          {"LeftTrigger", kPadLeftTrigger},
                          {"RightTrigger", kPadRightTrigger},
                          {"LeftStick", kPadLeftStick},
                          {"RightStick", kPadRightStick}};

std::vector<std::string>& ScreenNames() {
    static std::vector<std::string> names;
    return names;
}

std::optional<int> FindIn(const auto& table, std::string_view name) {
    for (const Named& entry : table) {
        if (entry.name == name) return entry.control;
    }
    return std::nullopt;
}
}  // namespace

std::optional<int> Find(std::string_view name) {
    size_t colon = name.find(':');
    if (colon == name.npos) return std::nullopt;
    std::string_view device = name.substr(0, colon), rest = name.substr(colon + 1);
    if (rest.empty()) return std::nullopt;
    if (device == "mouse") return FindIn(kMouse, rest);
    if (device == "pad") return FindIn(kPad, rest);
    if (device == "key") {
        std::optional<Key> key = EnumFrom<Key>(rest);
        // The enum's value for no key counts as an unknown name here.
        return key && *key != Key::None ? std::optional<int>(int(*key)) : std::nullopt;
    }
    if (device != "screen") return std::nullopt;
    std::vector<std::string>& names = ScreenNames();
    auto found = std::find(names.begin(), names.end(), rest);
    // A new screen name is no error but is added: the first gets 1024, the next 1025. The numbers
    // follow the order in which names come up, so the name is what to store. They are also
    // positions in this list, so entries must not be removed or reordered.
    if (found == names.end()) found = names.emplace(names.end(), rest);
    return kFirstScreen + int(found - names.begin());
}

std::string Name(int control) {
    // Expects a number that Find gave out, since it is a position in the list.
    if (control >= kFirstScreen) return "screen:" + ScreenNames()[size_t(control - kFirstScreen)];
    for (const Named& entry : kMouse) {
        if (entry.control == control) return "mouse:" + std::string(entry.name);
    }
    for (const Named& entry : kPad) {
        if (entry.control == control) return "pad:" + std::string(entry.name);
    }
    return "key:" + EnumName(Key(control));
}

std::string Text(int control) {
    std::string name = Name(control), text;
    size_t colon = name.find(':');
    if (name.starts_with("mouse")) text = "Mouse ";
    if (name.starts_with("pad")) text = "Pad ";
    std::string rest = name.substr(colon + 1);
    // A key named "Num7" is shown as "7".
    if (name.starts_with("key:Num")) return rest.substr(3);
    for (size_t i = 0; i < rest.size(); ++i) {
        // A space goes in only where a small letter meets a capital: "pad:LeftShoulder" becomes
        // "Pad Left Shoulder". The casts are needed because std::isupper and std::islower are
        // undefined for negative char values.
        if (i > 0 && std::isupper(static_cast<unsigned char>(rest[i])) && std::islower(static_cast<unsigned char>(rest[i - 1]))) text += ' ';
        text += rest[i];
    }
    return text;
}

Shape ShapeOf(int control) {
    if (control >= kFirstScreen) return Shape::Screen;
    if (control == kMouseMove || control == kMouseWheel) return Shape::Movement;
    if (control == kPadLeftStick || control == kPadRightStick) return Shape::Stick;
    if (control == kPadLeftTrigger || control == kPadRightTrigger) return Shape::Trigger;
    return Shape::Button;
}

InputDevice DeviceOf(int control) {
    // Checked from the highest range down: 530 is a pad control, 515 a mouse control, and what
    // lies below 512 is a key.
    if (control >= kFirstScreen) return InputDevice::Touch;
    if (control >= kPadSouth) return InputDevice::Gamepad;
    return control >= kMouseLeft ? InputDevice::Mouse : InputDevice::Keyboard;
}

}  // namespace engine::controls
