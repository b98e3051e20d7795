/*
 * Swaps the two colours of a tab: false puts _selectedColor on the text, true on the button.
 */
#include "items/inventory/InventoryTab.h"

DESCRIBE(InventoryTab) {
    FIELDS(_button, _textTMP, _selectedColor, _btnImage);
}

void InventoryTab::SetInteract(bool state) {
    Color white;
    _textTMP->SetColor(state ? white : _selectedColor);
    _btnImage->SetColor(state ? _selectedColor : white);
}
