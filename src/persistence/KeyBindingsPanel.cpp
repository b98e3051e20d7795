/*
 * Makes a row for each entry of lines, where the player can give an action another control,
 * separately for the gamepad and for keys and mouse. A click leads to Ask, which opens the
 * question and listens. Heard then gives up, listens on or passes the control to Change, which
 * moves the bindings and has them shown and saved. The place in question is kept in asked until
 * Cancel, and shown has the same order as lines, so one index serves both.
 */
#include "persistence/KeyBindingsPanel.h"

#include "core/language/UITextLanguage.h"
#include "engine/ui/Button.h"
#include "engine/ui/Ui.h"
#include "persistence/RebindActionTextUI.h"
#include "player/controller/InputManager.h"
#include "player/controller/RebindSaveLoad.h"
#include "ui/OpenClosePopUp.h"

using Gaitwork::InputManager;

DESCRIBE(KeyBindingLine) {
    FIELDS(text, action, gives);
}
DESCRIBE(KeyBindingsPanel) {
    FIELDS(lines, line, question, cancelButton);
    OPERATIONS(Cancel, Changed);
}

void KeyBindingsPanel::OnStarted() {
    for (size_t i = 0; i < lines.size(); ++i) {
        Ref<Object> made = TheWorld().Copy(line, line->Parent());
        made->name = lines[i].action;
        made->SetActive(true);
        made->Find("Name")->Get<UITextLanguage>()->SetStringID(lines[i].text);
        shown.push_back(made);
        for (bool gamepad : {false, true}) {
            // Captured by value, since the click comes long after the loop has ended.
            ButtonOf({i, gamepad})->Get<Button>()->onClick.Add(this, [this, i, gamepad] { Ask({i, gamepad}); });
        }
    }
    ShowBindings();
}

// Does nothing as long as shown is empty, that is until OnStarted has made the rows.
void KeyBindingsPanel::OnEnabled() {
    ShowBindings();
}

void KeyBindingsPanel::OnDisabled() {
    if (asked) Cancel();
}

Ref<Object> KeyBindingsPanel::ButtonOf(Place place) const {
    return shown[place.line]->Find(place.gamepad ? "Pad" : "Key");
}

int KeyBindingsPanel::BindingOf(Place place) const {
    Ref<InputAction> action = Input::Find(lines[place.line].action);
    return action ? InputManager::FindBinding(*action, place.gamepad, lines[place.line].gives) : -1;
}

void KeyBindingsPanel::ShowBindings() {
    for (size_t i = 0; i < shown.size(); ++i) {
        for (bool gamepad : {false, true}) {
            Ref<Object> button = ButtonOf({i, gamepad});
            // A button without a binding is hidden, so no question starts from it. Change relies
            // on this when it uses the result of BindingOf as an index.
            button->SetActive(BindingOf({i, gamepad}) >= 0);
            Ref<InputAction> action = Input::Find(lines[i].action);
            if (action) button->Find("Label")->Get<Text>()->text = InputManager::KeyText(*action, gamepad, lines[i].gives);
        }
    }
}

void KeyBindingsPanel::Changed() {
    ShowBindings();
    Get<RebindSaveLoad>()->OnSaveBindings();
}

// --- asking for a control

void KeyBindingsPanel::Ask(Place place) {
    asked = place;
    shown[place.line]->Get<RebindActionTextUI>()->Set();
    question->OpenMenu();
    Listen();
}

void KeyBindingsPanel::Listen() {
    Input::ListenForControl(this, [this](std::string control) { Heard(control); });
}

void KeyBindingsPanel::Cancel() {
    Input::ListenForControl(this, {});
    asked.reset();
    if (question) question->CloseMenu();  // it may have gone first when the scene ends
}

void KeyBindingsPanel::Heard(const std::string& control) {
    // These two lead out of everything, so they are nobody's own.
    if (control.empty() || control == "pad:Start") return Cancel();
    // While a key is asked for, a gamepad button doesn't fit, and the other way round; the
    // question then stays open.
    bool fits = control.starts_with("pad:") == asked->gamepad;
    if (control == "mouse:Left") {
        Ref<Object> under = Ui::ObjectAt(Input::PointerPosition());
        if (under && under->IsChildOf(cancelButton.Get())) fits = false;  // the press is meant for the button
    }
    if (!fits) return Listen();
    // Has to come before Cancel, which clears asked.
    Change(*asked, control);
    Cancel();
}

void KeyBindingsPanel::Change(Place place, const std::string& control) {
    Ref<InputAction> action = Input::Find(lines[place.line].action);
    const int binding = BindingOf(place);
    const std::string before = action->Bindings()[size_t(binding)].control;
    if (before == control) return;
    for (size_t i = 0; i < lines.size(); ++i) {
        int seen = BindingOf({i, place.gamepad});
        if (seen < 0) continue;
        Ref<InputAction> other = Input::Find(lines[i].action);
        // The exchange: if this line has A and another has B, choosing B here gives the other one
        // A.
        if (other->Bindings()[size_t(seen)].control == control) other->Rebind(seen, before);
    }
    // What still has it is a second key of which no line says anything: it just falls away.
    for (const KeyBindingLine& one : lines) {
        Ref<InputAction> other = Input::Find(one.action);
        for (int b = 0; other && b < int(other->Bindings().size()); ++b) {
            if (other->Bindings()[size_t(b)].control == control) other->Rebind(b, "");
        }
    }
    // Comes last, because the loop above empties every binding that has this control, those of
    // this action included.
    action->Rebind(binding, control);
    Changed();
}
