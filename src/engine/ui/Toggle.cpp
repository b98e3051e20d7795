#include "engine/ui/Toggle.h"

#include <algorithm>

namespace engine {

DESCRIBE(ToggleGroup) {
    FIELDS(canBeNone);
}
DESCRIBE(Toggle) {
    FIELDS(on, group, shownWhenOn, shownWhenOff, onChanged);
    OPERATIONS(SetOn, SetOnQuietly, Flip);
}

Ref<Toggle> ToggleGroup::Chosen() const {
    for (const Ref<Toggle>& member : members_) {
        if (member && member->on) return member;
    }
    return {};
}

void Toggle::OnLoaded() {
    // One that was never active is among the group's choices too.
    if (group) group->members_.push_back(this);
}

void Toggle::OnEnabled() {
    // Added by code, it may have got its group since.
    if (group && std::find(group->members_.begin(), group->members_.end(), this) == group->members_.end()) {
        group->members_.push_back(this);
    }
    Show();
}

void Toggle::SetOn(bool newOn) {
    if (on == newOn) return;
    on = newOn;
    Show();
    // The others first: whoever hears of this one finds the group in order.
    if (on && group) {
        std::vector<Ref<Toggle>> members = group->members_;
        for (const Ref<Toggle>& member : members) {
            if (member && member != this) member->SetOn(false);
        }
    }
    onChanged.Raise(newOn);
}

void Toggle::SetOnQuietly(bool newOn) {
    on = newOn;
    Show();
    if (!on || !group) return;
    for (const Ref<Toggle>& member : group->members_) {
        if (member && member != this && member->on) member->SetOnQuietly(false);
    }
}

void Toggle::Press() {
    if (!IsRunning() || !IsInteractable()) return;
    if (on && group && !group->canBeNone) return;
    SetOn(!on);
}

void Toggle::Show() {
    for (const Ref<Object>& one : shownWhenOn) {
        if (one) one->SetActive(on);
    }
    for (const Ref<Object>& one : shownWhenOff) {
        if (one) one->SetActive(!on);
    }
}

}  // namespace engine
