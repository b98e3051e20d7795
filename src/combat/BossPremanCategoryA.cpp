/*
 * Adds a jump that ends in a smash. During the wind-up a ring follows the player; UseSkill then
 * takes the ring's place as the landing point, and two tweens carry him up and down. UseSkill
 * changes no state, so he still counts as using a skill while in the air.
 */
#include "combat/BossPremanCategoryA.h"

#include "combat/AnimationControllerBoss.h"
#include "combat/AOETargetVisual.h"
#include "engine/animation/CameraBrain.h"
#include "engine/render/ParticleEmitter.h"

DESCRIBE(BossPremanCategoryA) {
    FIELDS(JumpsmashFX, _jumpHeight);
}

/// Nobody begins a fight in the air.
void BossPremanCategoryA::InitializeEnemy(bool reset) {
    // Cut off in mid-jump, he is put where he would have landed. Cancelling the tween keeps it
    // from moving him after the reset.
    if (Tween::IsRunning(jump)) object()->SetPosition(_landPosition);
    Tween::Cancel(std::exchange(jump, -1));
    BossBaseClass::InitializeEnemy(reset);
}

void BossPremanCategoryA::ChargingAbilityEnter(const SkillConfig& skill) {
    constexpr float kStays = 1;  // second, after the blow
    AOETarget->InitializeAOETarget(skill.skillRadius);
    AOETarget->target = target;
    PlaceRing(target->Position());
    AOETarget->onTargetInsideAOE.Add(this, [this, damage = skill.skillDamage] { DealAbilityDamage(damage); });
    AOETarget->ExecuteAOE(kStays, true, skill.castingDuration, false);
    _jumpPosition = object()->Position();
    // An absolute height, not one added to his own: with 25 he rises to y = 25 from whatever
    // ground he stands on.
    _jumpPosition.y = _jumpHeight;
}

void BossPremanCategoryA::ChargingAbilityUpdate(const SkillConfig&) {
    constexpr float kStandsStill = 1;  // second, to step aside
    LookAtTarget(target);
    // With a wind-up of 3 seconds the ring follows for 2 and lies still for the last one.
    if (_timer > kStandsStill) AOETarget->MoveTo(target->Position());
}

void BossPremanCategoryA::ChargingAbilityExit(bool isCutShort) {
    if (isDead || isCutShort) AOETarget->DisableAOE();
}

void BossPremanCategoryA::UseSkill(const SkillConfig&) {
    constexpr float kUp = 0.15f;  // seconds
    _landPosition = AOETarget->object()->Position();
    // The ring floats a little above the ground, so his own height is used, or he would land in
    // the air.
    _landPosition.y = object()->Position().y;
    bossAnimator->SetJumpSmashAnim(true);
    Jump(object()->Position(), _jumpPosition, kUp, &BossPremanCategoryA::DoLandAnimation);
}

void BossPremanCategoryA::DoLandAnimation() {
    constexpr float kDown = 0.25f;  // seconds
    bossAnimator->SetJumpSmashAnim(false);
    Jump(_jumpPosition, _landPosition, kDown, &BossPremanCategoryA::Landed);
}

void BossPremanCategoryA::Landed() {
    PlaySound("Slam");
    if (JumpsmashFX) JumpsmashFX->Play();
    CameraBrain::Shake(_landPosition, 0.12f);
    // If he died on the way, the smash is still seen and heard, but no landing clip disturbs his
    // fall.
    if (isDead) return;
    bossAnimator->PlayLandingAnim();
}

void BossPremanCategoryA::Jump(Vec3 from, Vec3 to, float seconds, void (BossPremanCategoryA::*then)()) {
    jump = Tween::Value(object(), from, to, seconds, [this](Vec3 at) { object()->SetPosition(at); }).Then([this, then] { (this->*then)(); }).Id();
}
