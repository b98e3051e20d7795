/*
 * Passes the chicken's motions on to its Animator as parameters. SetIdle alone keeps state, to
 * blend smoothly towards its value.
 */
#include "world/eastereggs/EasterEggAyamAnimator.h"

#include "engine/animation/Animator.h"

DESCRIBE(EasterEggAyamAnimator) {
    FIELDS(anim);
}

void EasterEggAyamAnimator::SetDancing(bool on) { anim->Set("isDancing", on); }
void EasterEggAyamAnimator::SetDancingSpeed(float speed) { anim->Set("danceSpeed", speed); }

void EasterEggAyamAnimator::SetPunch(bool value) {
    constexpr int kAttackLayer = 1;
    anim->SetLayerWeight(kAttackLayer, value);
    anim->Set("isAttack", value);
}

/// Asked for in every frame of a fight.
void EasterEggAyamAnimator::SetIdle(float value) {
    // leadsTo is the value last asked for. Asking for 2 again leaves its blend alone, since a
    // restart in each frame would hold it back. The initial -1 lets a first call with 0 through.
    if (std::exchange(leadsTo, value) == value) return;
    // Two blends must not write IdleType at once; the new one starts from the value reached so
    // far, so there is no jump.
    Tween::Cancel(blend);
    blend = Tween::Value(object(), anim->Value("IdleType"), value, BLEND_TREE_TWEEN_DUR, [body = anim](float now) {
                body->Set("IdleType", now);
            }).Id();
}
