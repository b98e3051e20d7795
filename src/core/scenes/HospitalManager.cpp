/*
 * Teleports the player to the position and rotation of the spawn object; without one it does
 * nothing.
 */
#include "core/scenes/HospitalManager.h"

#include "player/PlayerScript.h"

DESCRIBE(HospitalManager) {
    FIELDS(spawnPosition);
    OPERATIONS(SpawnPlayer);
}

void HospitalManager::SpawnPlayer() {
    if (!spawnPosition) return;
    PlayerScript::Instance()->TeleportPlayer(spawnPosition->Position(), spawnPosition->EulerAngles(), true, true);
}
