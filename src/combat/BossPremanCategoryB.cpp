/*
 * Adds a second kind of shot to the shooter. UseSkill enters ShotSkillProjectile, whose entry
 * raises _shotingAOEProjectile; when the attack clip starts, that flag decides which projectile
 * leaves, and the end of the clip clears it.
 */
#include "combat/BossPremanCategoryB.h"

#include "combat/AnimationControllerBoss.h"
#include "combat/AOEProjectile.h"
#include "combat/AOETargetVisual.h"
#include "combat/ProjectileManager.h"

DESCRIBE(BossPremanCategoryB) {}

void BossPremanCategoryB::AddStates(States& states) {
    BossShooter::AddStates(states);
    states[BossState::ShotSkillProjectile] = {[this] {
                                                  _shotingAOEProjectile = true;
                                                  bossAnimator->SetAttacking(true);
                                              },
                                              [this] { LookAtTarget(target); }};
}

void BossPremanCategoryB::UseSkill(const SkillConfig&) {
    _fsm.ChangeState(BossState::ShotSkillProjectile);
    // The next countdown starts with the throw, not when the area has burnt out.
    ResetSkillTimer();
}

void BossPremanCategoryB::OnAttackAnimStart() {
    if (!_shotingAOEProjectile) return BossShooter::OnAttackAnimStart();
    PlaySound("Fireball");
    const SkillConfig& skill = GetSkillConfig(SkillType::ProjectileDOT);
    PlaceRing(target->Position());
    Ref<AOEProjectile> shot = projectileManager->GetAOEProjectile();
    // The damage is copied as a number, because this runs long after the throw, when the reference
    // to the skill is gone.
    auto hurt = [self = Ref<BossPremanCategoryB>(this), damage = skill.dotDamage] { self->DealAbilityDamage(damage); };
    constexpr float kSpeed = 5;  // metres a second
    shot->ShotAOEProjectile(projectileShotPoint->Position(), target, kSpeed,
                            {skill.skillRadius, skill.skillDuration, hurt, AOETarget},
                            [pool = projectileManager, shot] { pool->ReturnAOEProjectileToPool(shot); });
}

void BossPremanCategoryB::OnAttackAnimDone() {
    // Cleared before the shooter's part, so the next attack is an ordinary one again.
    _shotingAOEProjectile = false;
    BossShooter::OnAttackAnimDone();
}
