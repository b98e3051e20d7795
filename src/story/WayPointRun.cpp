#include "story/WayPointRun.h"

#include "characters/NPCAnimatorControllerScript.h"
#include "characters/Walker.h"

DESCRIBE(WayPointRun) { FIELDS(wayPoint, near); }

void WayPointRun::OnEnabled() {
    if (!wayPoint.empty()) Run();
}

void WayPointRun::Run() {
    Get<Walker>()->Follow(wayPoint[_destinationNumber], true);
    if (Ref<NPCAnimatorControllerScript> body = Get<NPCAnimatorControllerScript>()) body->PlayRunning(true, 0);
}

/// The last bit is a glide, so that he is at each point in turn.
void WayPointRun::OnUpdate() {
    Ref<Walker> walker = Get<Walker>();
    if (wayPoint.empty() || !walker->IsWalking() || !walker->IsNear(near)) return;
    walker->Stop();
    walker->SnapTo(wayPoint[_destinationNumber], [this] {
        _destinationNumber = (_destinationNumber + 1) % wayPoint.size();
        Run();
    });
}
