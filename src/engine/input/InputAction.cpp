/*
 * Turns the control names that designers and players write into control numbers, so that the
 * update in each frame can look up state by number. bindings_ and controls_ run side by side, one
 * number for each binding, and data_ keeps the defaults to return to.
 */
#include "engine/input/InputAction.h"

#include "engine/Log.h"
#include "engine/input/Controls.h"

namespace engine {

DESCRIBE(InputBinding) { FIELDS(control, gives, scale, deadZone); }
DESCRIBE(InputActionData) { FIELDS(name, kind, bindings); }
DESCRIBE(InputMapData) { FIELDS(name, actions); }
DESCRIBE(InputActions) { FIELDS(maps); }

void ControlName::Check(const Reader& in) const {
    if (!controls::Find(*this)) in.Complain("no control is named \"" + *this + "\"");
}

InputAction::InputAction(const InputActionData& data, const std::string& map)
    : data_(data), map_(map), bindings_(data.bindings) {
    // An unknown name becomes 0, the number for no control, so that both lists keep the same
    // length.
    for (const InputBinding& binding : bindings_) controls_.push_back(controls::Find(binding.control).value_or(0));
}

void InputAction::SetEnabled(bool enabled) {
    if (enabled == enabled_) return;
    enabled_ = enabled;
    // Set when switched on; UpdateAction clears it in the first frame in which nothing drives the
    // action.
    mustLetGo_ = enabled;
    if (!enabled) {
        held_ = heldBefore_ = false;
        value_ = Vec2(0);
    }
}

bool InputAction::Rebind(int binding, const std::string& control) {
    std::optional<int> found = control.empty() ? 0 : controls::Find(control);
    if (!found || binding < 0 || binding >= int(bindings_.size())) {
        log::Warning("{}: binding {} can't be \"{}\"", Name(), binding, control);
        return false;
    }
    bindings_[size_t(binding)].control = control;
    controls_[size_t(binding)] = *found;
    return true;
}

void InputAction::ResetBinding(int binding) { Rebind(binding, data_.bindings.at(size_t(binding)).control); }

}  // namespace engine
