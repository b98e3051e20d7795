/*
 * Spawns a visitor at a random point, bound for the destination, and reports the end of the event
 * as soon as it completes.
 */
#include "events/obstacles/EventOnlineDelivery.h"

#include "core/CoreExtension.h"
#include "events/obstacles/BaseObstacleNPC.h"

DESCRIBE(EventOnlineDelivery) { FIELDS(spawnPos, destination); }

void EventOnlineDelivery::InitializeEvent() {
    EventBaseClass::InitializeEvent();
    BaseObstacleNPC::Spawn(*this, CoreExtension::GetRandomItem(spawnPos), destination);
}

void EventOnlineDelivery::EventComplete() {
    EventBaseClass::EventComplete();
    ReportEnd();
}
