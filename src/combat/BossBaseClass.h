// The bosses. All of them walk up, strike, flinch, drink and fall alike, and that is here; a boss's own file holds what
// makes it itself. Those who keep away and throw things are a BossShooter.
//
//     boss->InitializeEnemy(false);  // a fight begins
//     boss->InitializeEnemy(true);   // the player lost it: full health and at rest. Switch its object off until
//                                    // the next attempt: it still counts to its next skill.
//     boss->onDead                   // the player won
//
// A potion makes them invincible for a while, and dizzy when it wears off: that is the time to strike.
#pragma once

#include "combat/EnemyBaseClass.h"
#include "combat/SkillConfig.h"
#include "core/simpleFSM.h"
#include "player/IPunchableObject.h"

namespace engine {
class ParticleEmitter;
}
class AnimationControllerBoss;
class AOETargetVisual;

ENUM(BossState, Idle = 0, Targeting, Punching, HeavyPunching, ShotProjectile, ShotSkillProjectile, ChargingAbility, Charging,
     CastingSkill, ApplyBuff, Flinched, Stunned, Dead);

class BossBaseClass : public EnemyBaseClass, public IPunchableObject {
    COMPONENT(BossBaseClass, EnemyBaseClass);

  public:
    // --- settings
    bool InitializeOnEnable = false;      ///< it fights as soon as it is there
    Vec2 skillTimerRange{8, 12};          ///< seconds from skill to skill
    std::vector<SkillConfig> skills;
    bool useSequencialSkillCast = false;  ///< in a fixed order, else by chance
    SkillCastingSequence skillCastSequence;
    bool HasBuffEffect = false;           ///< it drinks potions
    float useBuffInterval = 20;           ///< seconds from potion to potion
    float debuffStunnDuration = 3;        ///< seconds that it is dizzy afterwards
    bool hasBuffedBody = false;           ///< a potion swells it
    std::string swingSound = "PunchSwish", strikeSound = "PunchHit";

    // --- its parts; only the animator must be there
    Ref<AnimationControllerBoss> bossAnimator;
    Ref<AOETargetVisual> AOETarget;       ///< the ring of its skills; it stays where it is when the boss moves on
    Ref<Object> buffBottle;
    Ref<ParticleEmitter> InvincibleFX, StunnedFX;

    Event<> onDead;                       ///< once a life

    BossState State() const { return _fsm.currentstate; }
    void InitializeEnemy(bool reset) override;
    void AttackTarget() override;
    void TakeDamage(int value) override;
    bool Punched(bool is1HitPunch) override;

    // --- called by its clips
    virtual void OnAttackAnimStart();     ///< a fist is on its way
    void OnPunchDealDamage();
    void OnHeavyPunchDealDamage() { OnPunchDealDamage(); }
    virtual void OnAttackAnimDone();
    void OnStartDrinkPotion();
    void OnBodyShapeGain();
    void OnFinishDrinkPorion();
    void OnApplyBuffAnimDone();
    void OnSkillAnimationDone();

    // --- for whoever wants to
    void OnBodyShapeLoss();
    void BuffCooldown();                  ///< the time to the next potion begins anew
    void ResetSkillTimer();               ///< and to the next skill

  protected:
    using States = std::map<BossState, ::State>;
    BossBaseClass() = default;
    void OnLoaded() override;
    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;
    void OnDestroyed() override;
    void OnUpdate() override;

    // --- what kinds add
    virtual void AddStates(States&) {}
    virtual void UseSkill(const SkillConfig&) {}  ///< it is announced; now it happens
    virtual void ChargingAbilityEnter(const SkillConfig&) {}
    virtual void ChargingAbilityUpdate(const SkillConfig&) {}  ///< _timer seconds are left
    virtual void ChargingAbilityExit(bool) {}     ///< told whether it was cut short
    virtual void SkillDue() { CastSkill(); }      ///< in every frame until it is cast
    virtual void TargetingEnter();
    virtual void Attack();                        ///< its time has come
    virtual void Fall();                          ///< beaten
    virtual void ForgetBuffs();                   ///< when it is set up again
    void OnDead() override;
    void AttackParry(int returned, BaseballBat& bat) override;

    void CastSkill();                             ///< chooses one, and announces it if it must
    /// An action that nothing may interrupt is over. A potion that wore off meanwhile takes effect now.
    void EndAction(BossState next);
    void Flinch();
    void DealAbilityDamage(int damage);
    const SkillConfig& GetSkillConfig(SkillType type) const;
    void PauseBuff() { _onBuffCooldown = false; }
    void ResumeBuff() { _onBuffCooldown = _buffCooldownTimer > 0; }
    /// The ring at a place on the boss's own ground.
    void PlaceRing(Vec3 place);

    simpleFSM<BossState> _fsm;
    SkillType skillOnExecute = SkillType::Undefined;
    bool _canCastSkill = false;                   ///< one is due
    bool skillCounterActive = false;

  private:
    void BuildStates();
    void Move();
    void TargetingUpdate();
    void DrawBack();                              ///< for a heavy blow: one hears it coming
    void ChargeSkillEnter();
    void ChargeSkillUpdate();
    void ChargeSkillExit();
    void FlinchedEnter();
    void FlinchedUpdate();
    void ApplyBuffEnter();
    void ApplyBuffExit();
    void Stunned(float duration);
    void StunnedUpdate();
    void StunnedExit();
    void RemovedBuff();
    void CountDown();
    SkillType ChooseASkill();
    bool IsAttacking() const;
    bool IsUsingSkill() const;

    BossState _lastState = BossState::Idle;       ///< what a hit interrupted
    bool _chargeSuccess = false;
    float _stunnedTimer = 0, _skillTimer = 0;     ///< seconds left
    bool _onBuffCooldown = false;
    float _buffCooldownTimer = 0;                 ///< seconds until the next potion
    bool _isBuffEndPending = false;               ///< it wore off in the middle of something
};
