/*
 * Turns what a boss does into parameters and triggers of its animator. SetMoveState blends
 * moveSpeed with a tween; the other motions first cancel it through StopMoveBlend, so that the
 * value stays where it had got to. The swelling of the body is a tween of its own on a morph
 * weight, which only SetBuffedBody starts or cancels.
 */
#include "combat/AnimationControllerBoss.h"

#include "engine/animation/Animator.h"
#include "engine/animation/MorphParts.h"

DESCRIBE(AnimationControllerBoss) {
    FIELDS(skinnedMeshRenderer);
    OPERATIONS(SetMoveState, SetStunned, SetBuffedBody);
}

void AnimationControllerBoss::OnLoaded() {
    EnemyAnimatorBase::OnLoaded();
    // One that was set by hand is kept. There may be none at all, which SetBuffedBody allows for.
    if (!skinnedMeshRenderer) skinnedMeshRenderer = object()->GetInChildren<MorphParts>(true);
}

void AnimationControllerBoss::StopMoveBlend() {
    Tween::Cancel(std::exchange(movestate, -1));
    // No state that is asked for has this value, so the next SetMoveState starts a blend even
    // towards the same state as before.
    movingTo = -1;
}

/// Asked for in every frame of a fight.
void AnimationControllerBoss::SetMoveState(float state) {
    constexpr float kBlends = 0.35f;  // seconds
    // Without this, each frame would cancel the blend and begin it again.
    if (movingTo == state) return;
    StopMoveBlend();
    movingTo = state;
    movestate = Blend("moveSpeed", state, kBlends);
}

void AnimationControllerBoss::SetFlinced() {
    StopMoveBlend();
    animator->Fire("Flinched");
}

void AnimationControllerBoss::SetAttacking(bool isAttacking) {
    StopMoveBlend();
    SetAnimatorLayer(kAttackLayer, isAttacking);
    animator->Set("isAttack", isAttacking);
}

void AnimationControllerBoss::SetAttacking(bool isAttacking, float attackType) {
    SetAttacking(isAttacking);
    animator->Set("AttackType", attackType);
}

void AnimationControllerBoss::SetStunned(bool isStunned) {
    StopMoveBlend();
    animator->Set("isStunned", isStunned);
}

void AnimationControllerBoss::UsePostion() {
    StopMoveBlend();
    animator->Fire("ApplyPotion");
}

void AnimationControllerBoss::SetChargingSkill(bool on) {
    StopMoveBlend();
    animator->Set("isChargingSkill", on);
}

void AnimationControllerBoss::SetCastingSkill(bool on) {
    StopMoveBlend();
    animator->Set("CastingSkill", on);
}

void AnimationControllerBoss::PlayDeadAnim() {
    StopMoveBlend();
    animator->Fire("isDead");
}

void AnimationControllerBoss::PlayLandingAnim() {
    StopMoveBlend();
    animator->Fire("Landing");
}

void AnimationControllerBoss::SetJumpSmashAnim(bool isJumping) {
    StopMoveBlend();
    animator->Set("JumpSmash", isJumping);
}

void AnimationControllerBoss::SetChargeAnim(bool isCharge) {
    StopMoveBlend();
    animator->Set("Charging", isCharge);
}

void AnimationControllerBoss::SetBuffedBody(bool value) {
    constexpr float kSwollen = 75, kSeconds = 1.5f;
    // The same value again returns before StopMoveBlend, so repeated calls disturb neither the
    // walk nor a swelling under way. The state is remembered even when there is no body to swell.
    if (std::exchange(isBuffed, value) == value) return;
    StopMoveBlend();
    Tween::Cancel(std::exchange(buffanim, -1));
    if (!skinnedMeshRenderer) return;
    // Runs from 0 to 75 when the body swells and from 75 to 0 when it shrinks. The function holds
    // its own reference to the body and looks the morph up by name at each step.
    buffanim = Tween::Value(object(), value ? 0 : kSwollen, value ? kSwollen : 0, kSeconds,
                            [body = skinnedMeshRenderer](float weight) { body->SetWeight(body->FindMorph("Buffed"), weight); })
                   .Id();
}
