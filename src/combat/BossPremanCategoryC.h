#pragma once

#include "combat/BossBaseClass.h"

/// Winds up and rushes to where the player stood: let him run past. Meanwhile nothing hurts him.
class BossPremanCategoryC : public BossBaseClass {
    COMPONENT(BossPremanCategoryC, BossBaseClass);

  public:
    Ref<Object> chargeDestinationPin;  ///< shows where the rush ends
    float _chargeSpeed = 10;           ///< metres a second
    float _chargeAngularSpeed = 800;   ///< degrees a second
    float _chargeHitRadius = 1;        ///< metres around its end

  protected:
    void OnCreated() override;
    void OnDestroyed() override;
    void AddStates(States& states) override;
    void UseSkill(const SkillConfig& skill) override;
    void ChargingAbilityUpdate(const SkillConfig& skill) override;
    void ChargingAbilityExit(bool isCutShort) override;

  private:
    void ChargingEnter();
    void ChargingUpdate();
    void ChargingExit();
    float _defaultSpeed = 0, _defaultAngularSpeed = 0;  ///< while he rushes, what he had before
};
