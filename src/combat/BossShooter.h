#pragma once

#include "combat/BossBaseClass.h"

class ProjectileManager;

/// A boss who keeps away and throws things. A parry sends them back.
class BossShooter : public BossBaseClass {
    COMPONENT(BossShooter, BossBaseClass);

  public:
    Ref<ProjectileManager> projectileManager;
    Ref<Object> projectileShotPoint;

    void OnAttackAnimStart() override;

  protected:
    BossShooter() = default;
    void OnCreated() override;
    void OnDestroyed() override;
    void AddStates(States& states) override;
    void SkillDue() override {}  ///< in place of the next shot
    void TargetingEnter() override;
    void Attack() override;
    void AttackParry(int returned, BaseballBat& bat) override;
};
