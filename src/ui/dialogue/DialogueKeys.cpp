#include "ui/dialogue/DialogueKeys.h"

#include "engine/input/Input.h"
#include "engine/ui/Control.h"
#include "engine/ui/Ui.h"
#include "ui/dialogue/DialogueOptionButtonScript.h"
#include "ui/dialogue/DialogueSceneInstance.h"

DESCRIBE(DialogueKeys) {}

static bool WasPressed(const char* action) {
    Ref<InputAction> found = Input::Find(action);
    return found && found->WasPressed();
}

void DialogueKeys::OnUpdate() {
    Ref<DialogueSceneInstance> box = Get<DialogueSceneInstance>();
    const bool hasAnswers = box->IsDialogueActive() && box->dialogueOptionButtonsParent->IsActive();
    const bool areNew = !std::exchange(hadAnswers, hasAnswers) && hasAnswers;
    if (!box->IsDialogueActive()) return;
    if (areNew) {
        Ui::Select(box->dialogueOptionButtons.front()->object()->Get<Control>());
        bool isByKeys = Input::LastDevice() == InputDevice::Keyboard || Input::LastDevice() == InputDevice::Gamepad;
        if (isByKeys) Ui::Step(Vec2(0));  // goes nowhere, and the choice shows
    } else if (!hasAnswers) {
        Ui::Select(nullptr);
    }
    // What begins a talk also goes on with it, whatever key the player has put it on.
    if (!WasPressed("Talk On") && !WasPressed("Submit") && !WasPressed("Interact")) return;
    if (!hasAnswers) {
        box->NextDialogueOrChooseOption();
    } else if (!areNew) {
        Ui::Submit();
    }
    // The last word must not begin the talk anew.
    Input::Consume("Interact");
    Input::Consume("Jump");
}
