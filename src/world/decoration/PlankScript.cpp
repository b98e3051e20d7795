/*
 * Keeps the sign's text in currText and mirrors it in displayText. Interact opens a text box
 * filled with the present text, and its OK button sends what was typed through SetItemProperties,
 * so both stay the same.
 */
#include "world/decoration/PlankScript.h"

#include "core/sound/AudioManager.h"
#include "engine/ui/Text.h"
#include "persistence/OfflineDataManager.h"
#include "ui/UIUtilityManager.h"

DESCRIBE(PlankScript) {
    FIELDS(displayText);
    OPERATIONS(Interact);
}

void PlankScript::SetItemProperties(const std::string& itemProperties) {
    currText = itemProperties;
    SetDisplayText();
}

void PlankScript::SetDisplayText() {
    if (displayText) displayText->text = currText;
}

void PlankScript::Interact() {
    AudioManager::Instance()->PlaySFX("Papan");
    PopUpWindowTextBoxData question;
    question.titleStringID = "plank-popup-title";
    question.titleColor = {0, 0, 1, 1};
    question.contentStringID = "plank-popup-content";
    question.inputFillText = currText;
    question.lockInputAndPauseGame = true;
    question.OnOkBtnClicked = [self = Ref<PlankScript>(this)](std::string typed) {
        self->SetItemProperties(typed);
        // The text is part of the item's properties, so a change has to be marked for saving.
        OfflineDataManager::Instance()->MarkSaveIsRequired();
    };
    UIUtilityManager::Instance()->ShowPopUpWindowTextBox(question);
}
