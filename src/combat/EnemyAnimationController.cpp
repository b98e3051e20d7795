/*
 * Turns requests for stances, blows and skills into animator parameters. Idle and move requests
 * pass through TakeUp, which lets a stance start its blends once and cancels those of the last.
 * Blows run on a layer of their own with a separate blend, so a change of stance doesn't cut them
 * off.
 */
#include "combat/EnemyAnimationController.h"

#include "engine/animation/Animator.h"

DESCRIBE(EnemyAnimationController) {
    OPERATIONS(SetInDialogue, PlayStunnedAnim);
}

void EnemyAnimationController::CancelAllLT() {
    for (int id : ltID) Tween::Cancel(id);
    ltID.clear();
    stance_ = Stance::None;
}

/// Enemies ask for their stance in every frame, and a blend that began anew each time would never end.
bool EnemyAnimationController::TakeUp(Stance stance) {
    if (stance_ == stance) return false;
    CancelAllLT();
    // Must follow CancelAllLT, which resets the stance to None.
    stance_ = stance;
    return true;
}

void EnemyAnimationController::PlayIdleAnim(bool combat) {
    if (!TakeUp(combat ? Stance::CombatIdle : Stance::Idle)) return;
    animator->Set("isCombat", combat);
    if (combat) {
        ltID = {Blend("CombatState", 0, BLEND_TREE_TWEEN_DUR)};
    } else {
        ltID = {Blend("IdleState", 0, BLEND_TREE_TWEEN_DUR), Blend("IdleType", 0, BLEND_TREE_TWEEN_DUR)};
    }
}

void EnemyAnimationController::PlayMoveAnim(bool combat, bool runing) {
    // Combat wins over running: (true, true) gives CombatMove. The flag isCombat isn't touched
    // here, so whoever leaves a fight has to call PlayIdleAnim(false) first.
    if (!TakeUp(combat ? Stance::CombatMove : runing ? Stance::Run : Stance::Walk)) return;
    if (combat) {
        ltID = {Blend("IdleState", 2, BLEND_TREE_TWEEN_DUR), Blend("CombatState", 1, BLEND_TREE_TWEEN_DUR)};
    } else {
        animator->Set("IdleState", runing ? 2 : 1);
    }
}

void EnemyAnimationController::PlayAttackAnim(bool isHeavyAttack) {
    // Forgets the stance too, so the next idle or move request is taken up even if it is the same
    // as before.
    CancelAllLT();
    // Two blends at once would both write AttackType.
    Tween::Cancel(attackBlend);
    SetAnimatorLayer(kAttackLayer, 1);
    animator->TurnOn("Attack");
    attackBlend = Blend("AttackType", isHeavyAttack, BLEND_TREE_TWEEN_DUR);
}

void EnemyAnimationController::StopAttackAnim() {
    SetAnimatorLayer(kAttackLayer, 0);
    animator->TurnOff("Attack");
}

void EnemyAnimationController::PlayFlincedAnim() { animator->Fire("Flinched"); }
void EnemyAnimationController::PlayDeadAnim() { animator->Fire("Dead"); }

void EnemyAnimationController::PlayChargingSkillAnim(bool value, int animType) {
    // The type goes in before the flag, so that the animator already has it when charging begins.
    animator->Set("ChargeSkillAnimType", float(animType));
    animator->Set("isChargingSkill", value);
}

void EnemyAnimationController::PlaySkillAnimation(int animType) {
    animator->Set("SkillAnimType", float(animType));
    animator->Fire("CastAbility");
}

void EnemyAnimationController::PlayStunnedAnim(bool value) { animator->Set("Stunned", value); }
void EnemyAnimationController::SetInDialogue(bool value) { animator->Set("IsInDialogueState", value); }
