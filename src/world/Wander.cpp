#include "world/Wander.h"

#include "characters/NPCAnimatorControllerScript.h"
#include "engine/Random.h"
#include "engine/navigation/NavAgent.h"

DESCRIBE(Wander) { FIELDS(area, restDuration); }

void Wander::OnStarted() {
    home = object()->Position();
    StartRoutine(Stroll());
}

Routine Wander::Stroll() {
    constexpr float kLongest = 60;  // seconds on one way, then it thinks again
    Ref<NavAgent> agent = Get<NavAgent>();
    Ref<NPCAnimatorControllerScript> body = Get<NPCAnimatorControllerScript>();
    for (;;) {
        body->PlayIdleStanding(true, 0);
        co_await Seconds(Random::Range(restDuration.x, restDuration.y));
        Vec3 way{Random::Range(-area.x, area.x), 0, Random::Range(-area.z, area.z)};
        if (!agent->SetDestination(home + way)) continue;
        body->PlayWalking(true, 0);
        double until = Time::Now() + kLongest;
        co_await Until([agent, until] { return agent->HasArrived() || Time::Now() > until; });
        agent->ResetPath();
    }
}
