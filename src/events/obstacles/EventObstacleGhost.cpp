/*
 * Sends a ghost from a random spawn point to Destination, and reports the end when the event is
 * cleared.
 */
#include "events/obstacles/EventObstacleGhost.h"

#include "core/CoreExtension.h"
#include "events/EventManager.h"
#include "events/obstacles/BaseObstacleNPC.h"
#include "venue/LanoraManager.h"

DESCRIBE(EventObstacleGhost) {
    FIELDS(spawnPos, Destination, notBeside);
}

float EventObstacleGhost::ChanceReduction() const { return LanoraManager::Instance()->hantuSpawnChanceReduction; }

bool EventObstacleGhost::IsAllowedNow() const {
    // Without a notBeside nothing holds it back.
    return !notBeside || !EventManager::Instance()->GetActiveEvent(notBeside->eventID);
}

void EventObstacleGhost::InitializeEvent() {
    EventBaseClass::InitializeEvent();
    Send(CoreExtension::GetRandomItem(spawnPos));
}

void EventObstacleGhost::Send(const Ref<Object>& from) { BaseObstacleNPC::Spawn(*this, from, Destination); }

void EventObstacleGhost::EventCleared() {
    EventBaseClass::EventCleared();
    ReportEnd();
}

void EventObstacleGhost::DespawnNPC(const Ref<Object>& npc) {
    // Clearing comes first, so the end is reported before the base takes the character away.
    // Without eventComplete only the character goes.
    if (eventComplete) EventCleared();
    EventBaseClass::DespawnNPC(npc);
}
