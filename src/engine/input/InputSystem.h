// The state behind Input: one for each world.
#pragma once

#include <deque>
#include <map>

#include "engine/World.h"
#include "engine/input/Input.h"

namespace engine {

/// One piece of input, as it came from a device or a script.
struct RawInput {
    enum class Kind {
        Button,       ///< control, down
        Value,        ///< control, value: a stick or trigger is now there
        Movement,     ///< control, value: it moved by so much
        MousePlace,   ///< value: the mouse is there
        FingerDown, FingerMove, FingerUp,  ///< finger, value
        Text,
    } kind;
    int control = 0;
    bool down = false;
    Vec2 value{0};
    int64_t finger = 0;
    bool staysPut = false;  ///< the finger is lifted where it was
    std::string text;
};

class InputSystem : public System {
  public:
    InputSystem() = default;
    ~InputSystem() override;
    void BeginFrame() override;

    void Queue(RawInput input) { queue_.push_back(std::move(input)); }
    void SetActions(const InputActions& actions);
    const std::vector<InputAction*>& Actions();
    InputAction* FindAction(std::string_view name);
    void Consume(std::string_view action);
    void SetTyping(bool typing);
    void SetCursorLocked(bool locked);
    void LiftFingers();  ///< nobody will tell any more that they were lifted

    enum class Order { Press, Hold, Release };
    void Script(std::string_view action, Order order);
    void ScriptAxis(std::string_view action, Vec2 value);

    struct Control {
        bool down = false;
        bool downBefore = false;
        float least = 0, most = 0;  ///< a trigger, in this frame
        /// Held since a time when it belonged to somebody else (a text field, a screen): drives no action.
        bool taken = false;
        Vec2 value{0};  ///< where a stick or trigger is
        Vec2 moved{0};  ///< this frame
    };
    Control& At(int control);

    std::vector<Pointer> pointers;
    Vec2 pointerPosition{0};
    std::vector<Key> typedKeys;
    std::string typedText;
    Event<InputDevice> onInput;
    InputDevice lastDevice = InputDevice::Keyboard;
    bool typing = false;
    bool cursorLocked = false;
    bool cursorVisible = true;
    Ref<Thing> listener;
    std::function<void(std::string)> heard;

  private:
    std::pair<int, int64_t> SourceOf(const RawInput& input) const;
    bool Take(const RawInput& input);
    bool TakeButton(int control, bool down);
    void TakeFinger(const RawInput& input);
    void Tell(int control);
    bool BelongsToActions(int control) const;
    void UpdateAction(InputAction& action);
    Vec2 Driven(const InputAction& action);

    std::deque<RawInput> queue_;
    std::vector<Control> controls_;
    std::vector<InputAction*> actions_;
    bool actionsLoaded_ = false;
    Pointer mouse_;
    std::map<int64_t, Pointer> fingers_;  ///< by the device's own number
};

}  // namespace engine
