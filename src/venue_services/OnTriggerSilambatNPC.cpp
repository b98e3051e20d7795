/*
 * Runs the base class's trigger step first, then opens the delivery screen with worldCam.
 */
#include "venue_services/OnTriggerSilambatNPC.h"

#include "ui/GameUIScreensManager.h"

DESCRIBE(OnTriggerSilambatNPC) {
    FIELDS(worldCam);
}

void OnTriggerSilambatNPC::Execute() {
    TriggerEventBaseClass::Execute();
    GameUIScreensManager::Instance()->OpenDeliveryScreen(worldCam);
}
