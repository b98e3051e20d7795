/*
 * Opens and closes a list of options and keeps the chosen index, its label and the list's entries
 * in step. A click or submit toggles the list; a press on an entry closes it and goes through
 * SetValue, which raises onChanged. While open, it listens to presses anywhere, and Close ends
 * that.
 */
#include "engine/ui/Dropdown.h"

#include <algorithm>

#include "engine/World.h"
#include "engine/ui/Button.h"
#include "engine/ui/Rect.h"
#include "engine/ui/Ui.h"

namespace engine {

DESCRIBE(Dropdown) {
    FIELDS(options, value, label, list, entry, onChanged);
    OPERATIONS(SetValue, SetValueQuietly, Open, Close);
}

void Dropdown::OnCreated() {
    if (entry) entry->SetActive(false);
    Close();
    ShowChosen();
}

void Dropdown::OnDisabled() {
    Control::OnDisabled();
    Close();
}

void Dropdown::ShowChosen() {
    if (label) label->text = value >= 0 && value < int(options.size()) ? options[size_t(value)] : "";
}

void Dropdown::SetValueQuietly(int newValue) {
    // With three options 7 becomes 2. Without options the value is 0, which ShowChosen still finds
    // out of range, so the label is empty.
    value = std::clamp(newValue, 0, std::max(int(options.size()) - 1, 0));
    ShowChosen();
}

void Dropdown::SetValue(int newValue) {
    int before = value;
    SetValueQuietly(newValue);
    // Compared after clamping: asking for 9 while the last entry is chosen raises nothing.
    if (value != before) onChanged.Raise(value);
}

void Dropdown::SetOptions(std::vector<std::string> newOptions) {
    options = std::move(newOptions);
    SetValueQuietly(value);
    if (IsOpen()) Fill();
}

void Dropdown::Fill() {
    if (!entry) return;
    // Runs to the longer of both: with three options and five entries the last two are hidden and
    // kept for later, so each copy gets its click handler just once.
    for (size_t i = 0; i < std::max(options.size(), entries_.size()); ++i) {
        if (i >= entries_.size()) {
            entries_.push_back(TheWorld().Copy(entry, entry->Parent()));
            int choice = int(i);
            if (Ref<Button> button = entries_[i]->Get<Button>()) {
                button->onClick.Add(this, [this, choice] {
                    // Closed first, so that listeners of onChanged find the list shut and the keys
                    // back on this control.
                    Close();
                    SetValue(choice);
                });
            }
        }
        entries_[i]->SetActive(i < options.size());
        if (i >= options.size()) continue;
        if (Ref<Text> text = entries_[i]->GetInChildren<Text>(true)) {
            text->text = options[i];
            text->bold = int(i) == value;
        }
    }
}

/// As high as its entries, up to what it was made for; above the control when there is no room below.
void Dropdown::PlaceList() {
    Ref<Rect> rect = list->Get<Rect>(), own = Get<Rect>();
    if (!rect || !own || !entry || !entry->Parent()) return;
    // Measured only once, before SetHeight below changes it. A list made 300 high shrinks to 120
    // for few entries and can still grow to 300 later.
    if (mostHeight_ == 0) mostHeight_ = rect->Height();
    Ui::RebuildLayout(list);
    if (Ref<Rect> content = entry->Parent()->Get<Rect>())
        rect->SetHeight(std::min(content->Height(), mostHeight_));
    const float away = 8;
    // Tries below, then above. On a screen canvas world positions are pixels, so a corner under 0
    // is off the screen; if neither place fits, the list stays above.
    for (bool above : {false, true}) {
        rect->SetAnchors({0, above}, {1, above});
        rect->SetPivot({0.5f, above ? 0 : 1});
        rect->SetAnchoredPosition({0, above ? away : -away});
        if (rect->WorldCorners()[0].y >= 0) break;
    }
    Ui::RebuildLayout(list);
}

bool Dropdown::IsOpen() const {
    return list && list->IsActiveSelf();
}

void Dropdown::Open() {
    if (!list || IsOpen()) return;
    list->SetActive(true);
    Fill();
    PlaceList();
    Ui::OnPressed().Add(this, &Dropdown::OnPressedAnywhere);
    // By keys one goes on from the entry chosen now.
    if (IsSelected() && value >= 0 && value < int(entries_.size())) {
        if (Ref<Control> chosen = entries_[size_t(value)]->Get<Control>()) chosen->Select();
    }
}

void Dropdown::Close() {
    if (!list || !list->IsActiveSelf()) return;
    // Asked before the list is switched off, because controls that get disabled are handed to
    // UiSystem::Lose and may no longer be selected afterwards.
    bool hadKeys = Ui::Selected() && Ui::Selected()->object()->IsChildOf(list.Get());
    list->SetActive(false);
    Ui::OnPressed().Remove(this, &Dropdown::OnPressedAnywhere);
    if (hadKeys && object()->IsActive()) Select();
}

void Dropdown::OnPressedAnywhere(Ref<Object> pressed) {
    // Presses on this control or its list are left to their own handlers; closing here as well
    // would make the click that follows open the list again.
    if (!pressed || !pressed->IsChildOf(object())) Close();
}

void Dropdown::OnPointerClick(const PointerEvent&) {
    OnSubmit();
}

void Dropdown::OnSubmit() {
    if (!IsRunning() || !IsInteractable()) return;
    IsOpen() ? Close() : Open();
}

bool Dropdown::OnCancel() {
    if (!IsOpen()) return false;
    Close();
    return true;
}

}  // namespace engine
