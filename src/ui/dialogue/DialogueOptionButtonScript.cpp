/*
 * Switches the marks of an answer button. Either mark may be unset, and selecting a button also
 * hides its keyboard mark, which nothing here turns on.
 */
#include "ui/dialogue/DialogueOptionButtonScript.h"

#include "core/language/UITextLanguage.h"

DESCRIBE(DialogueOptionButtonScript) {
    FIELDS(selectedIndicator, controlKeyboardIndicator, text);
}

void DialogueOptionButtonScript::SetSelected(bool isSelected) {
    if (selectedIndicator) selectedIndicator->SetActive(isSelected);
    SetKeyboardIndicator(false);
}

void DialogueOptionButtonScript::SetKeyboardIndicator(bool) {
    if (controlKeyboardIndicator) controlKeyboardIndicator->SetActive(false);
}
