#include "events/obstacles/EventObstacleThief.h"

#include "core/CoreExtension.h"
#include "events/obstacles/BaseObstacleNPC.h"
#include "venue/LanoraManager.h"

DESCRIBE(EventObstacleThief) {
    FIELDS(spawnPos, destinationPos);
}

float EventObstacleThief::ChanceReduction() const { return LanoraManager::Instance()->thiefSpawnChanceReduction; }

void EventObstacleThief::InitializeEvent() {
    EventBaseClass::InitializeEvent();
    BaseObstacleNPC::Spawn(*this, CoreExtension::GetRandomItem(spawnPos), destinationPos);
}

void EventObstacleThief::EventComplete() {
    EventBaseClass::EventComplete();
    ReportEnd();
}
