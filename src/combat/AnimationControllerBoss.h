#pragma once

#include "combat/EnemyAnimatorBase.h"

namespace engine {
class MorphParts;
}

/// Drives the motions of a boss. Whatever it does next ends the blend of its walk where it is.
class AnimationControllerBoss : public EnemyAnimatorBase {
    COMPONENT(AnimationControllerBoss, EnemyAnimatorBase);

  public:
    Ref<MorphParts> skinnedMeshRenderer;  ///< its "Buffed" look is the swollen body

    void SetMoveState(float state);  ///< 0 stands, 1 walks, 2 runs
    void SetFlinced();
    void SetAttacking(bool isAttacking);
    void SetAttacking(bool isAttacking, float attackType);  ///< 0 a punch, 1 a heavy one
    void SetStunned(bool isStunned);
    void UsePostion();
    void SetChargingSkill(bool on);
    void SetCastingSkill(bool on);
    void PlayDeadAnim();
    void PlayLandingAnim();
    void SetJumpSmashAnim(bool isJumping);
    void SetChargeAnim(bool isCharge);
    void SetBuffedBody(bool value);

  protected:
    void OnLoaded() override;

  private:
    void StopMoveBlend();
    int movestate = -1, buffanim = -1;  ///< running blends
    float movingTo = -1;                ///< what the first one leads to
    bool isBuffed = false;
};
