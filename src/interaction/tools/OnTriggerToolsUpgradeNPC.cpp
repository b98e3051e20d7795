/*
 * Runs the base's trigger handling, then opens the upgrade screen with the close-up camera.
 */
#include "interaction/tools/OnTriggerToolsUpgradeNPC.h"

#include "ui/GameUIScreensManager.h"

DESCRIBE(OnTriggerToolsUpgradeNPC) {
    FIELDS(closeUpCameraObject);
}

void OnTriggerToolsUpgradeNPC::Execute() {
    TriggerEventBaseClass::Execute();
    GameUIScreensManager::Instance()->OpenToolsUpgradeScreen(closeUpCameraObject);
}
