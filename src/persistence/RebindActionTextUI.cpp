/*
 * Puts an action's translated name, looked up by the string id of its label, into the [KEYWORD]
 * slot of the "wait-binding-info" question.
 */
#include "persistence/RebindActionTextUI.h"

#include "core/language/LanguageLibraryManager.h"
#include "core/language/UITextLanguage.h"

DESCRIBE(RebindActionTextUI) {
    FIELDS(actionTextUI, popupTextUI);
    OPERATIONS(Set);
}

void RebindActionTextUI::Set() {
    SubstituteText name{"[KEYWORD]", LanguageLibraryManager::GetText(actionTextUI->StringID())};
    popupTextUI->SetStringIDText("wait-binding-info", name);
}
