#include "story/WayPointRun.h"

#include "characters/NPCAnimatorControllerScript.h"
#include "characters/Walker.h"

DESCRIBE(WayPointRun) { FIELDS(wayPoint, near); }

void WayPointRun::OnStarted() {
    if (!wayPoint.empty()) Run();
}

void WayPointRun::Run() {
    Get<Walker>()->Follow(wayPoint[_destinationNumber], true);
    if (Ref<NPCAnimatorControllerScript> body = Get<NPCAnimatorControllerScript>()) body->PlayRunning(true, 0);
}

void WayPointRun::OnUpdate() {
    if (wayPoint.empty() || !Get<Walker>()->IsNear(near)) return;
    _destinationNumber = (_destinationNumber + 1) % wayPoint.size();
    Run();
}
