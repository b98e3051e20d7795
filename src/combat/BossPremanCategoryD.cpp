/*
 * Adds an area of damage that the boss carries around with him. UseSkill enters CastingSkill, the
 * clip's calls show and put away the bottle, and leaving the state lays the ring, which OnUpdate
 * moves along with him. When its time is up, the countdown to the next skill starts anew.
 */
#include "combat/BossPremanCategoryD.h"

#include "combat/AnimationControllerBoss.h"
#include "combat/AOETargetVisual.h"

DESCRIBE(BossPremanCategoryD) {
    OPERATIONS(OnCastingSkill, OnCastingSkillDone);
}

void BossPremanCategoryD::AddStates(States& states) {
    BossShooter::AddStates(states);
    states[BossState::CastingSkill] = {[this] { CastingSkillEnter(); }, nullptr, nullptr, [this] { CastingSkillExit(); }};
}

void BossPremanCategoryD::OnUpdate() {
    BossShooter::OnUpdate();
    if (_selfDOTActive) AOETarget->MoveTo(object()->Position());
}

void BossPremanCategoryD::UseSkill(const SkillConfig&) {
    skillCounterActive = false;  // until the area is gone
    _fsm.ChangeState(BossState::CastingSkill);
}

void BossPremanCategoryD::CastingSkillEnter() {
    PlaySound("Charge");
    bossAnimator->SetCastingSkill(true);
    StopMoving();
    PauseBuff();
}

void BossPremanCategoryD::OnCastingSkill() {
    if (State() == BossState::CastingSkill) OnStartDrinkPotion();
}

void BossPremanCategoryD::OnCastingSkillDone() {
    bossAnimator->SetCastingSkill(false);
    OnFinishDrinkPorion();
    // Leaving the state here is what lays the ring, by way of CastingSkillExit.
    if (!isDead && State() == BossState::CastingSkill) EndAction(BossState::Targeting);
}

void BossPremanCategoryD::CastingSkillExit() {
    const SkillConfig& skill = GetSkillConfig(SkillType::AreaDOT);
    PlaySound("Fireball");
    AOETarget->InitializeAOETarget(skill.skillRadius);
    AOETarget->target = target;
    PlaceRing(object()->Position());
    AOETarget->onTargetInsideAOE.Add(this, [this, damage = skill.dotDamage] { DealAbilityDamage(damage); });
    AOETarget->ExecuteAOE(skill.skillDuration, false, 0, true, [self = Ref<BossPremanCategoryD>(this)] {
        // The ring is an object of its own, so its end may come when the boss is already
        // destroyed.
        if (!self) return;
        self->_selfDOTActive = false;
        self->ResetSkillTimer();
    });
    _selfDOTActive = true;
    ResumeBuff();
}

void BossPremanCategoryD::Fall() {
    // Stops the casting clip and puts the bottle away if he dies while casting. As isDead is
    // already set, no new state follows.
    OnCastingSkillDone();
    BossShooter::Fall();
}
