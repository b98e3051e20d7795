/*
 * Runs the base class's part of a trigger first, then opens the dealer's screen with its camera,
 * or the garage's.
 */
#include "world/motorcycle/OnTriggerMotorcycle.h"

#include "ui/GameUIScreensManager.h"

DESCRIBE(OnTriggerMotorcycleNpc) { FIELDS(dealerCamObject); }
DESCRIBE(OnTriggerGarasi) {}

void OnTriggerMotorcycleNpc::Execute() {
    TriggerEventBaseClass::Execute();
    GameUIScreensManager::Instance()->OpenMotorScreen(dealerCamObject);
}

void OnTriggerGarasi::Execute() {
    TriggerEventBaseClass::Execute();
    GameUIScreensManager::Instance()->OpenMotorGarasiScreen();
}
