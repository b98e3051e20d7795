/*
 * Runs the base trigger's response, then opens the wardrobe screen through GameUIScreensManager.
 */
#include "items/wardrobe/InteractWardrobeScript.h"

#include "ui/GameUIScreensManager.h"

DESCRIBE(InteractWardrobeScript) {}

void InteractWardrobeScript::Execute() {
    TriggerEventBaseClass::Execute();
    GameUIScreensManager::Instance()->OpenWardrobeScreen();
}
