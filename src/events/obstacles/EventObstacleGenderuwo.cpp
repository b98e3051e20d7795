/*
 * Once the ghost has done its act, it vanishes, a pestering kid is sent running and the customers
 * are driven out in fright.
 */
#include "events/obstacles/EventObstacleGenderuwo.h"

#include "events/EventManager.h"
#include "events/obstacles/EventObstacleBocilKematian.h"
#include "events/obstacles/NPCGhost.h"
#include "venue/LanoraManager.h"

DESCRIBE(EventObstacleGenderuwo) {}

void EventObstacleGenderuwo::ActionDone(NPCGhost& ghost) {
    constexpr int kScaredRun = 1, kScaredPanel = 3;
    ghost.Vanish();
    // That event may be absent.
    if (auto kid = EventManager::Find<EventObstacleBocilKematian>()) kid->SendNPCBackToSpawnRunning();
    LanoraManager::Instance()->UsirSemuaCustomer(-1, true, kScaredRun, kScaredPanel);
}
