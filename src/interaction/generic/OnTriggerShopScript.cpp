/*
 * Opens a shop screen, by way of a one-time popup if that is set.
 */
#include "interaction/generic/OnTriggerShopScript.h"

#include "ui/GameUIScreensManager.h"
#include "ui/OneTimePopUpManagers.h"

DESCRIBE(OnTriggerShopScript) {
    FIELDS(storeData, showOneTimePopup, oneTimePopupTypeEnum);
}

void OnTriggerShopScript::Execute() {
    TriggerEventBaseClass::Execute();
    auto open = [store = storeData] { GameUIScreensManager::Instance()->OpenShopScreen(store); };
    if (showOneTimePopup) {
        // The shop is passed as both callbacks, so whichever of them is called leads there.
        OneTimePopUpManagers::Instance()->TryShowPopUp(oneTimePopupTypeEnum, open, open);
    } else {
        open();
    }
}
