#include "events/obstacles/EventObstacleGenderuwo.h"

#include "events/obstacles/NPCGhost.h"
#include "venue/LanoraManager.h"

DESCRIBE(EventObstacleGenderuwo) {}

void EventObstacleGenderuwo::ActionDone(NPCGhost& ghost) {
    constexpr int kScaredRun = 1, kScaredPanel = 3;
    ghost.Vanish();
    LanoraManager::Instance()->UsirSemuaCustomer(-1, true, kScaredRun, kScaredPanel);
}
