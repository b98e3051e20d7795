// The chicken when it is angry. It can't be beaten, and neither guard nor parry helps: it goes on until the player is
// down, dances on its victory, and is gone.
#pragma once

#include "combat/EnemyBaseClass.h"
#include "core/simpleFSM.h"

class EasterEggAyam;
class EasterEggAyamAnimator;

ENUM(AyamWFCState, Idle = 0, Dancing = 1, Targeting = 2, Punch = 3);

class NPCAyamWFC : public EnemyBaseClass {
    COMPONENT(NPCAyamWFC, EnemyBaseClass);

  public:
    Ref<EasterEggAyamAnimator> ayamAnimator;
    Ref<EasterEggAyam> easterEggManager;

    void InitializeEnemy(bool reset) override;
    void AttackTarget() override;
    void SetIdle() { _fsm.ChangeState(AyamWFCState::Idle); }
    void SetDancing() { _fsm.ChangeState(AyamWFCState::Dancing); }
    AyamWFCState State() const { return _fsm.currentstate; }

    // --- called by its clips
    void OnAttackAnimStart();
    void OnPunchDealDamage();
    void OnAttackAnimDone();

  protected:
    void OnUpdate() override;

  private:
    void Move();
    void HideBar();
    void OnPlayerDie();
    void OnPlayerRespawn();
    simpleFSM<AyamWFCState> _fsm;
    bool _isPlayerDead = false;
};
