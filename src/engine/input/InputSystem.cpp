/*
 * Turns queued raw input into the state of one frame, and that state into actions. BeginFrame
 * first clears what belonged to the last frame, then takes the queue, lists the pointers, updates
 * the actions and at last raises their events. Input that would change a control a second time
 * stays in the queue for the next frame, together with what came after it from the same source.
 * Each control remembers whether its press belonged to the actions or to somebody else, such as a
 * text field, and Driven leaves out the buttons that were taken.
 */
#include "engine/input/InputSystem.h"

#include <algorithm>
#include <set>

#include "engine/Log.h"
#include "engine/input/Controls.h"

namespace engine {

REGISTER_SYSTEM(InputSystem, -1000);

namespace {
/// A value pushed at least this far counts as a press.
constexpr float kPressedFrom = 0.5f;

/// What is left beyond the dead zone, beginning at 0.
Vec2 BeyondDeadZone(Vec2 value, float deadZone) {
    float length = glm::length(value);
    // Also keeps the division below from a length of 0 and from a dead zone that leaves nothing
    // over.
    if (length <= deadZone || deadZone >= 1) return Vec2(0);
    // With a dead zone of 0.15 a push of 0.575 gives 0.425 / 0.85 = 0.5. A stick in its corner can
    // be longer than 1 and is cut to 1; the direction stays.
    return value / length * std::min((length - deadZone) / (1 - deadZone), 1.f);
}
}  // namespace

// The system owns its actions; everybody else should hold a Ref, as SetActions deletes them too.
InputSystem::~InputSystem() {
    for (InputAction* action : actions_) delete action;
}

void InputSystem::SetActions(const InputActions& actions) {
    for (InputAction* action : actions_) delete action;
    actions_.clear();
    // Set here as well, so that a later call of Actions() doesn't replace these with the ones from
    // the files.
    actionsLoaded_ = true;
    for (const InputMapData& map : actions.maps) {
        for (const InputActionData& action : map.actions) actions_.push_back(new InputAction(action, map.name));
    }
}

const std::vector<InputAction*>& InputSystem::Actions() {
    if (!actionsLoaded_) {
        actionsLoaded_ = true;
        InputActions all;
        for (const std::string& path : Assets::List("input", ".json")) {
            auto file = Assets::Load<InputActions>(path);
            if (file) all.maps.insert(all.maps.end(), file->maps.begin(), file->maps.end());
        }
        SetActions(all);
    }
    return actions_;
}

InputAction* InputSystem::FindAction(std::string_view name) {
    for (InputAction* action : Actions()) {
        if (action->Name() == name) return action;
    }
    return nullptr;
}

InputSystem::Control& InputSystem::At(int control) {
    // The list grows on demand, which moves its elements: a reference from here holds only until a
    // call with a higher number.
    if (size_t(control) >= controls_.size()) controls_.resize(size_t(control) + 1);
    return controls_[size_t(control)];
}

// --- taking in what came ---------------------------------------------------------------------------

/// What keeps its order: a control, a finger, the mouse; on a screen all keys, as Enter is meant for what the others led to.
std::pair<int, int64_t> InputSystem::SourceOf(const RawInput& input) const {
    // A MousePlace has no control of its own and is counted with the left button, so that it can't
    // overtake a click that waits.
    const int control = input.kind == RawInput::Kind::MousePlace ? controls::kMouseLeft : input.control;
    return {cursorLocked ? control : int(controls::DeviceOf(control)), input.finger};
}

void InputSystem::BeginFrame() {
    for (Control& control : controls_) {
        // Must come before the queue is taken: TakeButton compares down with downBefore to see
        // whether a control has already changed in this frame.
        control.downBefore = control.down;
        control.least = control.most = control.value.x;
        control.moved = Vec2(0);
    }
    typedKeys.clear();
    typedText.clear();
    mouse_.pressed = mouse_.released = false;
    mouse_.moved = Vec2(0);
    // A lifted finger was listed as released for one frame and goes now.
    std::erase_if(fingers_, [](const auto& finger) { return finger.second.released; });
    for (auto& [number, finger] : fingers_) {
        finger.pressed = false;
        finger.moved = Vec2(0);
    }

    // What would be the second change of one control waits for the next frame, with all that it does after that: each
    // press is seen for a frame, where it was made. Input that comes up meanwhile (from a listener) comes later.
    std::deque<RawInput> waiting;
    // The queue is emptied before the loop, so whatever listeners add during it lands in a fresh
    // queue and can't disturb the iteration.
    for (const RawInput& input : std::exchange(queue_, {})) {
        auto isBehind = [&](const RawInput& one) { return SourceOf(one) == SourceOf(input); };
        // Down, up, down of one key in a single batch: the first down is taken, the up is refused
        // and waits, and the last down waits behind it. The next frame takes the up, the one after
        // that the down.
        if (std::ranges::any_of(waiting, isBehind) || !Take(input)) waiting.push_back(input);
    }
    // What waited is older than what listeners added meanwhile, so it goes in front.
    queue_.insert(queue_.begin(), waiting.begin(), waiting.end());

    pointers.clear();
    if (!cursorLocked) pointers.push_back(mouse_);
    for (const auto& [number, finger] : fingers_) pointers.push_back(finger);

    std::vector<Ref<InputAction>> all;
    // All actions are brought up to date before the first event is raised, so that a listener sees
    // the same frame whichever action it asks.
    for (InputAction* action : Actions()) {
        UpdateAction(*action);
        all.push_back(Ref<InputAction>(action));
    }
    for (const Ref<InputAction>& action : all) {
        // Checked anew before each event, since a listener may have replaced the actions or
        // switched this one off.
        if (action && action->WasPressed()) action->onPressed.Raise();
        if (action && action->WasReleased()) action->onReleased.Raise();
    }
}

// Asked when a button goes down, and each frame for movement. While somebody listens for a
// control, nothing belongs to the actions.
bool InputSystem::BelongsToActions(int control) const {
    if (heard) return false;
    switch (controls::DeviceOf(control)) {
        case InputDevice::Keyboard: return !typing;
        case InputDevice::Mouse: return cursorLocked;
        default: return true;
    }
}

/// False when it must wait for the next frame.
bool InputSystem::Take(const RawInput& input) {
    using Kind = RawInput::Kind;
    switch (input.kind) {
        case Kind::Button:
            return TakeButton(input.control, input.down);
        case Kind::Value: {
            Control& control = At(input.control);
            control.value = input.value;
            // Values never wait for the next frame; the extremes are kept instead. A trigger that
            // goes 0, 0.9, 0 within one frame leaves most at 0.9, and Driven sees the pull.
            control.least = std::min(control.least, input.value.x);
            control.most = std::max(control.most, input.value.x);
            // A stick at rest trembles; that is nobody's input.
            if (glm::length(input.value) > 0.2f) Tell(input.control);
            if (heard && controls::ShapeOf(input.control) == controls::Shape::Trigger && input.value.x > kPressedFrom) {
                std::exchange(heard, nullptr)(controls::Name(input.control));
            }
            return true;
        }
        case Kind::Movement:
            // The wheel is summed even while it belongs to the screen, for those who read it raw;
            // Driven asks again before an action gets it.
            if (BelongsToActions(input.control) || input.control == controls::kMouseWheel) At(input.control).moved += input.value;
            Tell(input.control);
            return true;
        case Kind::MousePlace:
            // Once the button has changed in this frame the mouse stays put, so that the click is
            // seen where it was made.
            if (mouse_.pressed || mouse_.released) return false;
            mouse_.moved += input.value - mouse_.position;
            mouse_.position = pointerPosition = input.value;
            Tell(controls::kMouseMove);
            return true;
        case Kind::Text:
            if (typing) typedText += input.text;
            return true;
        default: {
            auto known = fingers_.find(input.finger);
            if (known != fingers_.end() && (known->second.pressed || known->second.released)) return false;
            TakeFinger(input);
            return true;
        }
    }
}

bool InputSystem::TakeButton(int number, bool down) {
    Control& control = At(number);
    bool isKey = controls::DeviceOf(number) == InputDevice::Keyboard;
    if (control.down == down) {
        if (down && isKey) typedKeys.push_back(Key(number));  // the keyboard repeats a held key
        return true;
    }
    // This would be the second change in this frame. It waits, or the first one would never be
    // seen.
    if (control.down != control.downBefore) return false;
    control.down = down;
    // Decided at the press and kept until the next one: a key pressed into a text field drives
    // nothing even if the field closes while it is down. It must come before heard is emptied
    // below, so that the press which answers a listener is taken too.
    if (down) control.taken = !BelongsToActions(number);
    if (down && isKey) typedKeys.push_back(Key(number));
    if (number == controls::kMouseLeft) {
        mouse_.down = down;
        (down ? mouse_.pressed : mouse_.released) = true;
        pointerPosition = mouse_.position;
    }
    Tell(number);
    if (down && heard) {
        // Emptied before the call, so that it is answered once and the callback may start to
        // listen again.
        auto tell = std::exchange(heard, nullptr);
        if (!listener.WasDestroyed()) tell(number == int(Key::Escape) ? "" : controls::Name(number));
    }
    return true;
}

void InputSystem::TakeFinger(const RawInput& input) {
    using Kind = RawInput::Kind;
    if (input.kind == Kind::FingerDown) {
        Pointer finger;
        // The lowest free number from 1 up, as 0 is the mouse. With 1 and 2 on the glass and 1
        // gone, the next finger is 1 again.
        for (finger.id = 1; std::any_of(fingers_.begin(), fingers_.end(), [&](const auto& other) { return other.second.id == finger.id; });) {
            ++finger.id;
        }
        finger.position = input.value;
        finger.down = finger.pressed = true;
        fingers_[input.finger] = finger;
    }
    auto found = fingers_.find(input.finger);
    // Moves of a finger that is unknown or already lifted are dropped, such as those that follow
    // LiftFingers.
    if (found == fingers_.end() || found->second.released) return;
    Pointer& finger = found->second;
    // A finger lifted by LiftFingers brings no position; taking its zero would throw it into the
    // corner.
    if (!input.staysPut) {
        finger.moved += input.value - finger.position;
        finger.position = pointerPosition = input.value;
    }
    if (input.kind == Kind::FingerUp) {
        finger.down = false;
        finger.released = true;
    }
    lastDevice = InputDevice::Touch;
    onInput.Raise(lastDevice);
}

void InputSystem::LiftFingers() {
    for (const auto& [number, finger] : fingers_) Queue({.kind = RawInput::Kind::FingerUp, .finger = number, .staysPut = true});
}

void InputSystem::Tell(int control) {
    lastDevice = controls::DeviceOf(control);
    onInput.Raise(lastDevice);
}

// --- actions ---------------------------------------------------------------------------------------

Vec2 InputSystem::Driven(const InputAction& action) {
    using controls::Shape;
    Vec2 buttons(0), stick(0), moved(0);
    auto push = [&](Vec2 value) {
        // The longest push wins; pushes are not added up.
        if (glm::length(value) > glm::length(stick)) stick = value;
    };
    for (size_t i = 0; i < action.bindings_.size(); ++i) {
        const InputBinding& binding = action.bindings_[i];
        const Control& control = At(action.controls_[i]);
        // An axis and a button have one value; of a control with two it is the upward one.
        auto fit = [&](Vec2 value) { return (action.Kind() == ActionKind::Vector ? value : Vec2(value.y, 0)) * binding.scale; };
        // W with [0, 1] and D with [1, 0] give (1, 1); opposite keys cancel out.
        if (control.down && !control.taken) buttons += binding.gives;
        switch (controls::ShapeOf(action.controls_[i])) {
            case Shape::Trigger: {
                // Also what was pulled, or let go, for less than a frame counts.
                const bool wasHeld = action.heldBefore_ || action.mustLetGo_;
                // A held action looks at the lowest value of the frame, any other at the highest.
                // A trigger that goes 1, 0, 1 in one frame thus reads as let go now and as pressed
                // again in the next.
                push(binding.gives * BeyondDeadZone({wasHeld ? control.least : control.most, 0}, binding.deadZone).x);
                break;
            }
            case Shape::Stick: push(fit(BeyondDeadZone(control.value, binding.deadZone))); break;
            case Shape::Screen: push(fit(control.value)); [[fallthrough]];
            case Shape::Movement:
                if (BelongsToActions(action.controls_[i])) moved += fit(control.moved);
                break;
            case Shape::Button: break;
        }
    }
    // Each way is limited on its own, so a diagonal of two keys stays (1, 1), with a length of
    // about 1.41.
    push(glm::clamp(buttons, Vec2(-1), Vec2(1)));
    // Movement is added without a limit, since it counts pixels or notches and not a share of a
    // full push.
    return stick + moved;
}

void InputSystem::UpdateAction(InputAction& action) {
    action.heldBefore_ = action.held_;
    Vec2 value = heard ? Vec2(0) : Driven(action);
    if (action.heldByScript_ || std::exchange(action.pressedByScript_, false)) value = Vec2(1, 0);
    // A scripted value goes before everything else; zero hands the action back to the devices.
    if (action.valueByScript_ != Vec2(0)) value = action.valueByScript_;

    // The length counts, not each way alone: a stick at (0.4, 0.4) has about 0.57 and is held.
    bool held = glm::length(value) >= kPressedFrom;
    if (!held) action.mustLetGo_ = false;
    // Only a Button waits to be let go; an Axis or Vector follows its control as soon as it is
    // switched on.
    if (!action.enabled_ || (action.mustLetGo_ && action.Kind() == ActionKind::Button)) {
        value = Vec2(0);
        held = false;
    }
    action.value_ = value;
    action.held_ = held;
}

void InputSystem::Consume(std::string_view name) {
    InputAction* action = FindAction(name);
    if (!action) return;
    std::vector<int> used;
    for (int control : action->controls_) {
        if (!At(control).down || At(control).taken) continue;
        At(control).taken = true;
        used.push_back(control);
    }
    // Other actions on the same control are silenced with it. As heldBefore_ is cleared too, none
    // of them reports a release.
    for (InputAction* other : actions_) {
        bool shares = std::any_of(used.begin(), used.end(), [&](int control) {
            return std::find(other->controls_.begin(), other->controls_.end(), control) != other->controls_.end();
        });
        if (!shares && other != action) continue;
        other->held_ = other->heldBefore_ = false;
        other->value_ = Vec2(0);
    }
}

void InputSystem::SetTyping(bool typesNow) {
    typing = typesNow;
    typedKeys.clear();  // the Enter that opened a text doesn't end it
    // Both on opening and on closing, keys that are down count for nothing until pressed again.
    for (int key = 0; key < controls::kMouseLeft; ++key) {
        if (At(key).down) At(key).taken = true;
    }
}

void InputSystem::SetCursorLocked(bool locked) {
    if (locked != cursorLocked) {
        // Taps that still wait were meant for what was there before: only how they leave each control counts.
        std::set<int> known;
        std::deque<RawInput> last;
        // From the newest back, so that the first one met for a control is its last: down, up,
        // down leaves one down. Input without a control, such as text and fingers, is all kept.
        for (auto one = queue_.rbegin(); one != queue_.rend(); ++one) {
            if (!one->control || known.insert(one->control).second) last.push_front(*one);
        }
        queue_ = std::move(last);
    }
    cursorLocked = locked;
    for (int button = controls::kMouseLeft; button <= controls::kMouseForward; ++button) {
        if (At(button).down) At(button).taken = true;
    }
}

void InputSystem::Script(std::string_view name, Order order) {
    InputAction* action = FindAction(name);
    if (!action) return log::Error("Input: no action is named \"{}\"", name);
    if (order == Order::Press) {
        // Used up by the next UpdateAction, while heldByScript_ stays until Release.
        action->pressedByScript_ = true;
    } else {
        action->heldByScript_ = order == Order::Hold;
    }
}

void InputSystem::ScriptAxis(std::string_view name, Vec2 value) {
    InputAction* action = FindAction(name);
    if (!action) return log::Error("Input: no action is named \"{}\"", name);
    action->valueByScript_ = value;
}

}  // namespace engine
