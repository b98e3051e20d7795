/*
 * Shows a coin amount as currency digits in the text it is given.
 */
#include "minigames/pc/MathertainmentMoneyDisplay.h"

#include "core/TextFormat.h"
#include "engine/ui/Text.h"

DESCRIBE(MathertainmentMoneyDisplay) {
    FIELDS(moneyText);
}

void MathertainmentMoneyDisplay::UpdateDisplay(float val) { moneyText->text = TextFormat::CurrencyDigit(val); }
