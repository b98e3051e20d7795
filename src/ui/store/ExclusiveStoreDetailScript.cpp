/*
 * Fills a showcase tile with its name and picture at the start, and shows or hides its border on
 * selection.
 */
#include "ui/store/ExclusiveStoreDetailScript.h"

#include "core/language/UITextLanguage.h"

DESCRIBE(ExclusiveStoreDetailScript) {
    FIELDS(btn, _selectedBorder, _name, _image, nameID, infoID, spriteItem);
}

void ExclusiveStoreDetailScript::OnStarted() {
    _name->SetStringID(nameID);
    _image->SetSprite(spriteItem);
}

void ExclusiveStoreDetailScript::SetSelected(bool selected) {
    _selectedBorder->SetActive(selected);
}
