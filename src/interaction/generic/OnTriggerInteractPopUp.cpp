/*
 * Opens a popup window with the content and type set in data, after the base class has handled the
 * trigger.
 */
#include "interaction/generic/OnTriggerInteractPopUp.h"

#include "ui/UIUtilityManager.h"

DESCRIBE(OnTriggerInteractPopUp) {
    FIELDS(popUpContent, popupType);
}

void OnTriggerInteractPopUp::Execute() {
    TriggerEventBaseClass::Execute();
    UIUtilityManager::Instance()->ShowPopUpWindow(popupType, popUpContent.PopUpContent(), {}, true,
                                                  popUpContent.allPagesNeedToBeSeenToClose);
}
