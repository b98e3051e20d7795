/*
 * Fights from a distance: the shooting state only starts the clip, whose call to OnAttackAnimStart
 * sends a pooled projectile at the target. Damage falls when the shot arrives, through Strike,
 * which may find a parry and lead to AttackParry and a second shot from the bat.
 */
#include "combat/BossShooter.h"

#include "combat/AnimationControllerBoss.h"
#include "combat/Projectile.h"
#include "combat/ProjectileManager.h"
#include "interaction/tools/BaseballBat.h"

DESCRIBE(BossShooter) {
    FIELDS(projectileManager, projectileShotPoint);
}

/// What flies must not move along with the boss.
void BossShooter::OnCreated() {
    BossBaseClass::OnCreated();
    projectileManager->object()->SetParent(object()->Parent());
}

void BossShooter::OnDestroyed() {
    BossBaseClass::OnDestroyed();
    // No longer a child of the boss, the pool wouldn't go with him. It may be gone already when a
    // whole scene ends.
    if (projectileManager) projectileManager->object()->Destroy();
}

void BossShooter::AddStates(States& states) {
    states[BossState::ShotProjectile] = {[this] { bossAnimator->SetAttacking(true); }, [this] { LookAtTarget(target); }};
}

void BossShooter::TargetingEnter() {
    // ChooseAttack keeps a pending blow and its countdown; with the flag cleared, its next call
    // starts a full one.
    _isAttackTypeSet = false;  // always takes its time
    BossBaseClass::TargetingEnter();
}

void BossShooter::Attack() {
    if (_canCastSkill) {
        CastSkill();
    } else {
        _fsm.ChangeState(BossState::ShotProjectile);
    }
}

void BossShooter::OnAttackAnimStart() {
    BossBaseClass::OnAttackAnimStart();
    Ref<Projectile> shot = projectileManager->GetProjectile();
    auto back = [pool = projectileManager, shot] { pool->ReturnProjectileToPool(shot); };
    shot->ShotProjectile({.from = projectileShotPoint->Position(), .target = target, .yOffset = 0.15f},
                         [self = Ref<BossShooter>(this), back] {
                             back();
                             // Damage is read on arrival, and Strike drops it if he was beaten
                             // meanwhile.
                             self->Strike(self->damage, self->strikeSound.c_str());
                         },
                         back);
    _canFlinched = true;
}

void BossShooter::AttackParry(int returned, BaseballBat& bat) {
    Ref<Projectile> shot = projectileManager->GetProjectile();
    auto back = [pool = projectileManager, shot] { pool->ReturnProjectileToPool(shot); };
    shot->ShotProjectile({.from = bat.object()->Position(), .target = Ref<Object>(object()), .yOffset = 0.35f},
                         [self = Ref<BossShooter>(this), back, returned] {
                             // Hurt and flinch wait until the returned shot reaches him.
                             back();
                             self->TakeDamage(returned);
                             self->Flinch();
                         },
                         back);
}
