#pragma once

#include "combat/BossShooter.h"

/// Throws, and now and then something that keeps hurting where it fell: never stay in one place.
class BossPremanCategoryB : public BossShooter {
    COMPONENT(BossPremanCategoryB, BossShooter);

  public:
    void OnAttackAnimStart() override;
    void OnAttackAnimDone() override;

  protected:
    void AddStates(States& states) override;
    void UseSkill(const SkillConfig& skill) override;

  private:
    bool _shotingAOEProjectile = false;  ///< the next one to leave; a flinch keeps it for later
};
