/*
 * Opens the ATM screen when its trigger is executed, after the base class's step.
 */
#include "items/trade/InteractAtmScript.h"

#include "ui/GameUIScreensManager.h"

DESCRIBE(InteractAtmScript) {}

void InteractAtmScript::Execute() {
    TriggerEventBaseClass::Execute();
    GameUIScreensManager::Instance()->OpenAtmScreen();
}
