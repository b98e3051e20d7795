/*
 * Keeps a character strolling around the place where it started: a random rest, a walk to a random
 * point, and again without end.
 */
#include "world/Wander.h"

#include "characters/NPCAnimatorControllerScript.h"
#include "characters/Walker.h"
#include "engine/Random.h"

DESCRIBE(Wander) { FIELDS(area, restDuration); }

void Wander::OnStarted() {
    home = object()->Position();
    StartRoutine(Stroll());
}

Routine Wander::Stroll() {
    constexpr float kLongest = 60;  // seconds on one way, then it thinks again
    Ref<Walker> walker = Get<Walker>();
    Ref<NPCAnimatorControllerScript> body = Get<NPCAnimatorControllerScript>();
    for (;;) {
        body->PlayIdleStanding(true, 0);
        co_await Seconds(Random::Range(restDuration.x, restDuration.y));
        Vec3 way{Random::Range(-area.x, area.x), 0, Random::Range(-area.z, area.z)};
        // Measured from home and not from the present position, so the walks don't drift away over
        // time.
        walker->GoTo(home + way);
        body->PlayWalking(true, 0);
        double until = Time::Now() + kLongest;
        // The time limit frees a character that can't reach its point.
        co_await Until([walker, until] { return walker->HasArrived() || Time::Now() > until; });
        walker->Stop();
    }
}
