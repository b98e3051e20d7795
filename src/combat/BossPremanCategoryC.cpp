/*
 * Adds a rush to the place where the player stood when the wind-up ended. ChargingAbilityExit puts
 * the pin there, ChargingEnter raises his speed and sends him to it, and ChargingUpdate notices
 * the end, strikes and calls OnSkillAnimationDone. ChargingExit gives back what ChargingEnter
 * changed.
 */
#include "combat/BossPremanCategoryC.h"

#include "characters/Walker.h"
#include "combat/AnimationControllerBoss.h"
#include "engine/navigation/NavAgent.h"

DESCRIBE(BossPremanCategoryC) {
    FIELDS(chargeDestinationPin, _chargeSpeed, _chargeAngularSpeed, _chargeHitRadius);
}

void BossPremanCategoryC::OnCreated() {
    BossBaseClass::OnCreated();
    chargeDestinationPin->SetParent(object()->Parent());
}

void BossPremanCategoryC::OnDestroyed() {
    BossBaseClass::OnDestroyed();
    if (chargeDestinationPin) chargeDestinationPin->Destroy();
}

void BossPremanCategoryC::AddStates(States& states) {
    states[BossState::Charging] = {[this] { ChargingEnter(); }, [this] { ChargingUpdate(); }, nullptr, [this] { ChargingExit(); }};
}

void BossPremanCategoryC::ChargingAbilityUpdate(const SkillConfig&) { LookAtTarget(target); }

/// Where the player stands off the ground, he runs as near as he can.
void BossPremanCategoryC::ChargingAbilityExit(bool) {
    constexpr float kLooksWithin = 5;  // metres
    Vec3 aim = target->Position();
    aim.y = object()->Position().y;
    // With nothing walkable within 5 metres the pin lands on himself; the distance is then below
    // kThere and the rush ends at once.
    chargeDestinationPin->SetPosition(Navigation::Sample(aim, kLooksWithin).value_or(object()->Position()));
}

void BossPremanCategoryC::UseSkill(const SkillConfig&) { _fsm.ChangeState(BossState::Charging); }

void BossPremanCategoryC::ChargingEnter() {
    _defaultSpeed = std::exchange(walker->runSpeed, _chargeSpeed);
    _defaultAngularSpeed = std::exchange(walker->turnRate, _chargeAngularSpeed);
    walker->SetAvoidance(false);
    chargeDestinationPin->SetActive(true);
    SetDestinationToTarget(chargeDestinationPin);
    bossAnimator->SetChargeAnim(true);
}

void BossPremanCategoryC::ChargingUpdate() {
    constexpr float kThere = 0.1f;  // metres
    Ref<NavAgent> agent = Get<NavAgent>();
    // A path still being worked out doesn't count as missing, or the rush could end in its first
    // frame.
    bool isStuck = !agent->IsPathPending() && (!agent->HasPath() || agent->HasArrived());
    if (DistanceTo(chargeDestinationPin) >= kThere && !isStuck) return;
    StopMoving();
    // The player is hit around the place where he stops, not along the way. With a radius of 1,
    // someone 1.5 metres off gets away.
    if (DistanceTo(ThePlayer()) < _chargeHitRadius) DealAbilityDamage(GetSkillConfig(SkillType::Charge).skillDamage);
    OnSkillAnimationDone();
}

// The speeds are restored on the way out of the state, so a rush broken off by death doesn't leave
// him fast either.
void BossPremanCategoryC::ChargingExit() {
    bossAnimator->SetChargeAnim(false);
    chargeDestinationPin->SetActive(false);
    target = ThePlayer();
    walker->runSpeed = _defaultSpeed;
    walker->turnRate = _defaultAngularSpeed;
    walker->SetAvoidance(true);
}
