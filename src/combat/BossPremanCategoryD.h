#pragma once

#include "combat/BossShooter.h"

/// Throws, and now and then surrounds himself with something that hurts: keep away until it is over.
class BossPremanCategoryD : public BossShooter {
    COMPONENT(BossPremanCategoryD, BossShooter);

  public:
    // called by his clips
    void OnCastingSkill();
    void OnCastingSkillDone();

  protected:
    void OnUpdate() override;
    void AddStates(States& states) override;
    void UseSkill(const SkillConfig& skill) override;
    void Fall() override;

  private:
    void CastingSkillEnter();
    void CastingSkillExit();
    bool _selfDOTActive = false;  ///< it follows him, even when he is beaten
};
