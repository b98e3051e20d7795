/*
 * Fills a popup from its data, with the template's defaults for what is left out, and either
 * brings it in or just renews its hold. When a hold is over, the registered questions decide
 * together.
 */
#include "ui/BasePopupTextTemplate.h"

#include "core/language/UITextLanguage.h"

DESCRIBE(BasePopupTextTemplate) {
    FIELDS(popupText, popupIcon, popupBackground, defaultTextColor, defaultBackgroundSprite, defaultDurationHold,
           defaultSFXPopup, isAbleToChangeOnHold, durationSameTextMultiplier, onAnimateComplete);
}

void BasePopupTextTemplate::SetData(const PopupTextData& data) {
    // Must be compared before the new ID is set below.
    bool isSameText = isAnimating && popupText->StringID() == data.stringID;
    _currData = data;
    popupText->SetStringIDText(data.stringID, data.listSubtituteText);
    // An alpha of 0 stands for no colour given.
    popupText->SetColor(data.textColor.a != 0 ? data.textColor : Color(defaultTextColor));
    if (popupIcon) {
        popupIcon->SetSprite(data.iconSprite);
        popupIcon->object()->SetActive(bool(data.iconSprite));
    }
    if (popupBackground) popupBackground->SetSprite(data.backgroundSprite ? data.backgroundSprite : defaultBackgroundSprite);
    _durationHoldUsed = data.durationHold > 0 ? data.durationHold : defaultDurationHold;
    // With a hold of 2 seconds and a multiplier of 0.5, a repeated text stays for 1 second.
    if (isAbleToChangeOnHold && isSameText) _durationHoldUsed *= durationSameTextMultiplier;
    if (isAbleToChangeOnHold && isAnimating) {
        AnimateHold();
    } else {
        AnimateIn();
    }
}

bool BasePopupTextTemplate::InvokeOnAnimationHoldComplete() {
    // The answer may replace the questions.
    for (const HoldCompleteQuestion& question : std::vector(questions)) {
        // The first no ends the asking; without questions the answer is yes.
        if (!question(this)) return false;
    }
    return true;
}
