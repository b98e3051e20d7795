#pragma once

#include "combat/BossBaseClass.h"

/// Jumps high and comes down on a ring that follows the player until the last second: stand still, and then don't.
class BossPremanCategoryA : public BossBaseClass {
    COMPONENT(BossPremanCategoryA, BossBaseClass);

  public:
    Ref<ParticleEmitter> JumpsmashFX;  ///< where he lands
    float _jumpHeight = 25;            ///< metres above the sea

    void InitializeEnemy(bool reset) override;

  protected:
    void UseSkill(const SkillConfig& skill) override;
    void ChargingAbilityEnter(const SkillConfig& skill) override;
    void ChargingAbilityUpdate(const SkillConfig& skill) override;
    void ChargingAbilityExit(bool isCutShort) override;

  private:
    void Jump(Vec3 from, Vec3 to, float seconds, void (BossPremanCategoryA::*then)());
    void DoLandAnimation();
    void Landed();
    Vec3 _jumpPosition{0}, _landPosition{0};
    int jump = -1;
};
