/*
 * Lists the fields of both windows for the engine; neither has behaviour of its own.
 */
#include "ui/widgets/UISinglePopUpConfirmation.h"

#include "core/language/UITextLanguage.h"

DESCRIBE(UISinglePopUpConfirmationWithoutTitle) { FIELDS(descText, priceIcon, priceText, OKButton, CancelButton); }
DESCRIBE(UISinglePopUpConfirmationWithTitle) { FIELDS(titleText, descText, rewardText, icon, OKButton); }
