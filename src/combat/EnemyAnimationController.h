#pragma once

#include "combat/EnemyAnimatorBase.h"

/// Drives the motions of street thugs. A new stance ends the blends of the one before.
class EnemyAnimationController : public EnemyAnimatorBase {
    COMPONENT(EnemyAnimationController, EnemyAnimatorBase);

  public:
    static constexpr float BLEND_TREE_TWEEN_DUR = 0.25f;  ///< seconds

    void PlayIdleAnim(bool combat);
    void PlayMoveAnim(bool combat, bool runing);
    void PlayAttackAnim(bool isHeavyAttack);
    void StopAttackAnim();
    void PlayFlincedAnim();
    void PlayDeadAnim();
    void PlayChargingSkillAnim(bool value, int animType);
    void PlaySkillAnimation(int animType);
    void PlayStunnedAnim(bool value);
    void SetInDialogue(bool value);

  private:
    enum class Stance { None, Idle, CombatIdle, Walk, Run, CombatMove };
    /// True when it wasn't taken up yet; then the old one's blends have ended.
    bool TakeUp(Stance stance);
    void CancelAllLT();
    Stance stance_ = Stance::None;
    std::vector<int> ltID;  ///< running blends of the stance
    int attackBlend = -1;
};
