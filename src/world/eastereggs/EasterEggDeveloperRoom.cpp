/*
 * Shows each person in the room, and the door, according to the completion markers in the save.
 * The markers are read afresh at every refresh, so calling it again is enough after one was added.
 */
#include "world/eastereggs/EasterEggDeveloperRoom.h"

#include "core/GameManager.h"
#include "world/eastereggs/EasterEggSave.h"

DESCRIBE(EasterEggDeveloperRoom) {
    FIELDS(easterEggID, npcBruntel, npcPengemis, npcAyam, doorInteraction);
    OPERATIONS(RefreshDevRoomVisual, UnlockDoor);
}

void EasterEggDeveloperRoom::OnStarted() {
    GameManager::WaitUntilInitialize(this, [this] { RefreshDevRoomVisual(); });
}

void EasterEggDeveloperRoom::RefreshDevRoomVisual() {
    // These names must equal the IDs under which the oddities set their markers, or the person
    // stays hidden.
    npcBruntel->SetActive(EasterEggSave::IsComplete("easter-egg-bruntel"));
    npcPengemis->SetActive(EasterEggSave::IsComplete("easter-egg-pengemis"));
    npcAyam->SetActive(EasterEggSave::IsComplete("easter-egg-ayam-WFC"));
    doorInteraction->SetActive(EasterEggSave::IsComplete(easterEggID));
}
