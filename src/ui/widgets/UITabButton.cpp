/*
 * Switches a tab between its chosen and its ordinary look. Both public calls go through Show,
 * which fires the matching event last, so listeners find the colours and objects already changed.
 */
#include "ui/widgets/UITabButton.h"

#include "core/language/UITextLanguage.h"

DESCRIBE(UITabButton) {
    FIELDS(_button, icon, text, activateOnSelected, tabSelectedColor, tabUnselectedColor, textSelectedColor,
           textUnselectedColor, onTabSelected, onTabUnselected);
    OPERATIONS(TabSelected, TabUnSelected);
}

Ref<Button> UITabButton::GetButton() {
    // Looked up at the first call and then kept.
    if (!_button) _button = object()->Get<Button>();
    return _button;
}

void UITabButton::Show(bool selected) {
    if (icon) icon->SetColor(selected ? tabSelectedColor : tabUnselectedColor);
    if (text) text->SetColor(selected ? textSelectedColor : textUnselectedColor);
    activateOnSelected.ActivateDeactivateObjects(selected);
    (selected ? onTabSelected : onTabUnselected)();
}
