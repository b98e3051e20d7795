/*
 * Reports entering and leaving of its one configured area to the game manager, which keeps track
 * from there.
 */
#include "core/objects/TriggerEnterExitBGMArea.h"

#include "core/GameManager.h"

DESCRIBE(TriggerEnterExitBGMArea) {
    FIELDS(areaEnum);
    OPERATIONS(EnterArea, ExitArea);
}

void TriggerEnterExitBGMArea::EnterArea() { GameManager::Instance()->EnterBGMArea(areaEnum); }
void TriggerEnterExitBGMArea::ExitArea() { GameManager::Instance()->ExitBGMArea(areaEnum); }
