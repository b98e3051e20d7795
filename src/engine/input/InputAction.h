// What the player can do, by name, whatever device it comes from.
//
//     Ref<InputAction> jump = Input::Find("Jump");
//     if (jump && jump->WasPressed()) ...
//     jump->onPressed.Add(this, &Walker::StartJump);   // ends with its owner
#pragma once

#include <string>
#include <vector>

#include "engine/Asset.h"
#include "engine/Event.h"

namespace engine {

ENUM(ActionKind, Button, Axis, Vector);

/// A button, stick or other thing that the player moves, written "device:name":
///   key:Space (see Key)      mouse:Left Right Middle Back Forward, mouse:Move (pixels), mouse:Wheel (notches)
///   pad:South East West North LeftShoulder RightShoulder LeftTrigger RightTrigger LeftStick RightStick
///       LeftStickPress RightStickPress Up Down Left Right Start Select
///   screen:<any name>        what an on-screen control of that name feeds
struct ControlName : std::string {
    using std::string::string;
    ControlName() = default;
    ControlName(const std::string& name) : std::string(name) {}
    void Check(const Reader& in) const;
};

/// One control that drives an action. Buttons add up, of sticks the one pushed furthest counts.
struct InputBinding {
    RECORD(InputBinding);
    ControlName control;
    /// For a control with one value: what it adds to the action when fully pressed ([0, 1] for W).
    Vec2 gives{1, 0};
    float scale = 1;         ///< for controls that have two values of their own; an Axis takes the upward one
    float deadZone = 0.15f;  ///< of sticks and triggers; what is left is stretched to begin at 0
};

/// An action as designers write it.
struct InputActionData {
    RECORD(InputActionData);
    std::string name;
    ActionKind kind = ActionKind::Button;
    std::vector<InputBinding> bindings;
};

/// Actions that are switched on and off together.
struct InputMapData {
    RECORD(InputMapData);
    std::string name;
    std::vector<InputActionData> actions;
};

/// assets/input/actions.json
class InputActions : public DataAsset {
    DATA_ASSET(InputActions, DataAsset);

  public:
    std::vector<InputMapData> maps;
};

class InputAction : public Thing {
  public:
    const std::string& Name() const { return data_.name; }
    const std::string& Map() const { return map_; }
    ActionKind Kind() const { return data_.kind; }

    // A disabled action reads as not pressed and zero. A button held while it is switched on counts only
    // once it was let go.
    void SetEnabled(bool enabled);
    bool IsEnabled() const { return enabled_; }

    bool IsHeld() const { return held_; }
    bool WasPressed() const { return held_ && !heldBefore_; }   ///< this frame
    bool WasReleased() const { return !held_ && heldBefore_; }  ///< this frame
    float Value() const { return value_.x; }
    Vec2 Vector() const { return value_; }

    Event<> onPressed;
    Event<> onReleased;

    /// Its bindings with the player's changes applied.
    const std::vector<InputBinding>& Bindings() const { return bindings_; }
    const std::string& DefaultControl(int binding) const { return data_.bindings.at(size_t(binding)).control; }
    bool IsRebound(int binding) const { return bindings_.at(size_t(binding)).control != DefaultControl(binding); }
    /// Another control for one binding, or "" for none; complains and answers false when there is no such control.
    bool Rebind(int binding, const std::string& control);
    void ResetBinding(int binding);

  private:
    friend class InputSystem;
    InputAction(const InputActionData& data, const std::string& map);
    ~InputAction() override = default;
    InputActionData data_;
    std::string map_;
    std::vector<InputBinding> bindings_;
    std::vector<int> controls_;  ///< the number of each binding's control
    bool enabled_ = true;
    bool mustLetGo_ = false;
    bool held_ = false, heldBefore_ = false;
    Vec2 value_{0};
    // Scripted play.
    bool pressedByScript_ = false, heldByScript_ = false;
    Vec2 valueByScript_{0};
};

}  // namespace engine
