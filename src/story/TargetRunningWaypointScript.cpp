/*
 * Gives a runner on a round of points a number of hit points. Enabling him restores them and
 * starts the round afresh; hits use them up until he stops, stands idle and OnDead is raised.
 */
#include "story/TargetRunningWaypointScript.h"

#include "characters/EnemyHealthDisplay.h"
#include "characters/NPCAnimatorControllerScript.h"
#include "characters/Walker.h"

DESCRIBE(TargetRunningWaypointScript) {
    FIELDS(defaultHp, healthBar, OnDead);
    OPERATIONS(OnHitThief);
}

void TargetRunningWaypointScript::OnEnabled() {
    hp = defaultHp;
    // Must precede the base call, which runs at once to the point of this number.
    _destinationNumber = 0;
    WayPointRun::OnEnabled();
    if (!healthBar) return;
    healthBar->DisplayHealth();
    healthBar->SetHP(float(hp));
}

void TargetRunningWaypointScript::OnHitThief(int damage) {
    hp -= damage;
    // With 4 points and hits of 3, the second leaves -2, and the bar shows 0.
    if (healthBar) healthBar->UpdateHealthUI(float(std::max(hp, 0)));
    if (hp > 0) return;
    Get<Walker>()->Stop();
    if (Ref<NPCAnimatorControllerScript> body = Get<NPCAnimatorControllerScript>()) body->PlayIdleStanding(true, 0);
    if (healthBar) healthBar->HideHealth(false);
    OnDead();
}
