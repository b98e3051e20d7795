/*
 * Runs a boss fight as a state machine. InitializeEnemy builds the states and, unless it is a
 * reset, sends him after the player; from then on OnUpdate runs the current state, then his
 * walking, then the countdowns to the next skill and potion. Clips report the end of blows,
 * potions and skills, and those calls check the state before they change it. Flinch, stun, wind-up
 * and potion pause one or both countdowns through skillCounterActive and _onBuffCooldown, which
 * must be released again afterwards.
 */
#include "combat/BossBaseClass.h"

#include "combat/AnimationControllerBoss.h"
#include "combat/AOETargetVisual.h"
#include "combat/BuffManager.h"
#include "engine/physics/Collider.h"
#include "engine/Random.h"
#include "engine/render/ParticleEmitter.h"
#include "player/PlayerHealthSystem.h"
#include "player/PlayerScript.h"

DESCRIBE(BossBaseClass) {
    FIELDS(InitializeOnEnable, skillTimerRange, skills, useSequencialSkillCast, skillCastSequence, HasBuffEffect, useBuffInterval,
           debuffStunnDuration, hasBuffedBody, bossAnimator, AOETarget, buffBottle, InvincibleFX, StunnedFX, onDead);
    OPERATIONS(OnAttackAnimStart, OnPunchDealDamage, OnHeavyPunchDealDamage, OnAttackAnimDone, OnStartDrinkPotion, OnBodyShapeGain,
               OnFinishDrinkPorion, OnApplyBuffAnimDone, OnSkillAnimationDone, OnBodyShapeLoss, BuffCooldown, ResetSkillTimer);
}

// --- beginnings and ends

void BossBaseClass::OnLoaded() {
    EnemyBaseClass::OnLoaded();
    if (!bossAnimator) bossAnimator = Get<AnimationControllerBoss>();
}

void BossBaseClass::OnCreated() {
    EnemyBaseClass::OnCreated();
    // The ring becomes a sibling of the boss, so switching him off or destroying him no longer
    // reaches it. OnDisabled and OnDestroyed see to it themselves.
    if (AOETarget) AOETarget->object()->SetParent(object()->Parent());
}

void BossBaseClass::OnEnabled() {
    if (InitializeOnEnable) InitializeEnemy(false);
}

void BossBaseClass::OnDisabled() {
    if (AOETarget && AOETarget->IsActive()) AOETarget->DisableAOE();
}

void BossBaseClass::OnDestroyed() {
    if (AOETarget) AOETarget->object()->Destroy();
}

void BossBaseClass::InitializeEnemy(bool reset) {
    EnemyBaseClass::InitializeEnemy(reset);
    if (_fsm.States.empty()) BuildStates();
    // Leaving the old state runs its exit, and ApplyBuffExit hands out a buff. That is why buffs
    // are forgotten further down and not before.
    _fsm.ChangeState(BossState::Idle);
    isDead = false;
    if (hitBox) hitBox->SetEnabled(true);
    ResetSkillTimer();
    _canCastSkill = false;
    if (HasBuffEffect) {
        ForgetBuffs();
        BuffCooldown();
    }
    if (!reset) AttackTarget();
}

void BossBaseClass::BuildStates() {
    States states{
        {BossState::Idle, {}},
        {BossState::Targeting, {[this] { TargetingEnter(); }, [this] { TargetingUpdate(); }}},
        {BossState::Punching, {[this] { bossAnimator->SetAttacking(true, 0); }, [this] { LookAtTarget(target); }}},
        {BossState::HeavyPunching, {[this] { DrawBack(); }, [this] { LookAtTarget(target); }}},
        {BossState::ChargingAbility,
         {[this] { ChargeSkillEnter(); }, [this] { ChargeSkillUpdate(); }, nullptr, [this] { ChargeSkillExit(); }}},
        {BossState::ApplyBuff, {[this] { ApplyBuffEnter(); }, nullptr, nullptr, [this] { ApplyBuffExit(); }}},
        {BossState::Flinched, {[this] { FlinchedEnter(); }, [this] { FlinchedUpdate(); }}},
        {BossState::Stunned, {nullptr, [this] { StunnedUpdate(); }, nullptr, [this] { StunnedExit(); }}},
        {BossState::Dead, {}}};
    AddStates(states);
    _fsm.Initialize(std::move(states));
}

void BossBaseClass::ForgetBuffs() {
    if (buffManager) buffManager->RemoveAllBuff();
    // A buff end still pending from the last fight would otherwise stun him at the first EndAction
    // of the new one.
    _isBuffEndPending = false;
    OnBodyShapeLoss();
}

void BossBaseClass::AttackTarget() {
    isCombating = isPunchable = true;
    target = ThePlayer();
    ShowHealth();
    _fsm.ChangeState(BossState::Targeting);
}

void BossBaseClass::OnDead() {
    // Set before the state changes, so the exits know: ApplyBuffExit gives no buff, StunnedExit
    // and ChargeSkillExit leave the countdowns alone, and OnAttackAnimDone doesn't send him back
    // to Targeting.
    isDead = true;
    _fsm.ChangeState(BossState::Dead);
    bossAnimator->SetStunned(false);
    OnAttackAnimDone();
    StopMoving();
    HideHealth(false);
    if (hitBox) hitBox->SetEnabled(false);
    if (HasBuffEffect) {
        if (buffManager) buffManager->RemoveAllBuff();
        PauseBuff();
        OnBodyShapeLoss();
    }
    Fall();
    onDead();
}

void BossBaseClass::Fall() {
    bossAnimator->PlayDeadAnim();
    bossAnimator->SetBlendShapeEyeClosed(true);
}

void BossBaseClass::OnUpdate() {
    if (_fsm.States.empty()) return;
    _fsm.Update();
    if (State() == BossState::Dead) return;
    Move();
    CountDown();
    // If both countdowns end in the same frame, CountDown has already switched to ApplyBuff. The
    // potion goes first, and _canCastSkill stays set until he has drunk it.
    if (_canCastSkill && State() != BossState::ApplyBuff && !IsPlayerDead()) SkillDue();
}

/// To its next skill, and to its next potion.
void BossBaseClass::CountDown() {
    // At zero or below it stops, so one countdown raises _canCastSkill once. With 10 seconds drawn
    // from 8 to 12, that happens in the frame where the unpaused time reaches 10; then nothing
    // more until ResetSkillTimer.
    if (!skills.empty() && skillCounterActive && _skillTimer > 0) {
        _skillTimer -= Time::Delta();
        if (_skillTimer <= 0) _canCastSkill = true;
    }
    if (!HasBuffEffect || !_onBuffCooldown) return;
    _buffCooldownTimer -= Time::Delta();
    if (_buffCooldownTimer > 0) return;
    _fsm.ChangeState(BossState::ApplyBuff);
    _onBuffCooldown = false;
    // At zero ResumeBuff can't start it again. The next potion needs a call of BuffCooldown, which
    // comes when the stun after this one has run out.
    _buffCooldownTimer = 0;
}

// --- walking up and striking

bool BossBaseClass::IsAttacking() const {
    return State() == BossState::Punching || State() == BossState::HeavyPunching || State() == BossState::ShotProjectile;
}

bool BossBaseClass::IsUsingSkill() const {
    return State() == BossState::ChargingAbility || State() == BossState::Charging || State() == BossState::CastingSkill;
}

void BossBaseClass::Move() {
    if (State() != BossState::Targeting && !IsAttacking()) return;
    float away = DistanceTo(target);
    // At exactly distanceToTarget neither branch runs and the last decision stands.
    // TargetingUpdate runs before this, so it works with targetInRange from an earlier frame.
    if (away < distanceToTarget) {
        targetInRange = true;
        StandAndFight();
        bossAnimator->SetMoveState(0);
    } else if (away > distanceToTarget) {
        targetInRange = false;
        SetDestinationToTarget(target);
        bossAnimator->SetMoveState(2);
    }
}

void BossBaseClass::DrawBack() {
    bossAnimator->SetAttacking(true, 1);
    PlaySound("Heavy Blow");
}

void BossBaseClass::TargetingEnter() {
    SetDestinationToTarget(target);
    ChooseAttack();
}

void BossBaseClass::TargetingUpdate() {
    LookAtTarget(target);
    if (targetInRange && !IsPlayerDead() && IsAttackDue()) Attack();
}

void BossBaseClass::Attack() {
    _fsm.ChangeState(_attackType == 1 ? BossState::HeavyPunching : BossState::Punching);
}

void BossBaseClass::OnAttackAnimStart() { PlaySound(swingSound); }

void BossBaseClass::OnPunchDealDamage() {
    if (DistanceTo(target) < distanceToTarget) Strike(StrikeDamage(), strikeSound.c_str());
    _isAttackTypeSet = false;
    // Hit or miss, after a blow of his own he can flinch again. FlinchedEnter takes this away, so
    // a series of plain hits can't hold him in place.
    _canFlinched = true;
}

void BossBaseClass::OnAttackAnimDone() {
    bossAnimator->SetAttacking(false);
    // If a clip reports its end after a flinch or a stun has taken over, the state is left as it
    // is.
    if (!isDead && (IsAttacking() || State() == BossState::ShotSkillProjectile)) _fsm.ChangeState(BossState::Targeting);
}

// --- being hit

bool BossBaseClass::Punched(bool) {
    if (isPunchable) TakeDamage(punchedDamage);
    return true;
}

void BossBaseClass::TakeDamage(int value) {
    if (!isCombating || isDead) return;
    if (invincible || State() == BossState::ApplyBuff || State() == BossState::Charging) {
        if (HasBuffEffect) PlaySound("Bat_Block");  // one hears that it was in vain
        return;
    }
    EnemyBaseClass::TakeDamage(value);
    if (isDead || !_canFlinched || IsUsingSkill() || State() == BossState::Stunned) return;
    bossAnimator->SetAttacking(false);
    _lastState = State();
    _fsm.ChangeState(BossState::Flinched);
}

void BossBaseClass::AttackParry(int returned, BaseballBat&) {
    // Flinching first clears _canFlinched, so TakeDamage takes the health without a second flinch.
    // While invincible he flinches all the same and loses nothing.
    _fsm.ChangeState(BossState::Flinched);
    TakeDamage(returned);
}

void BossBaseClass::Flinch() {
    if (!isDead && State() != BossState::ApplyBuff && State() != BossState::Stunned) _fsm.ChangeState(BossState::Flinched);
}

void BossBaseClass::FlinchedEnter() {
    StopMoving();
    _canFlinched = false;
    bossAnimator->SetAttacking(false);
    bossAnimator->SetFlinced();
    _timer = bossAnimator->GetAnimationDuration("NPC Enemy Flinched");
    PauseBuff();
    skillCounterActive = false;
}

void BossBaseClass::FlinchedUpdate() {
    _timer -= Time::Delta();
    if (_timer > 0) return;
    bool goesOn = _lastState == BossState::Punching || _lastState == BossState::HeavyPunching || _lastState == BossState::ShotProjectile;
    // Both countdowns are released before EndAction, because a pending buff end leads to Stunned,
    // which pauses them again. The other way round they would run on during the stun.
    ResumeBuff();
    skillCounterActive = true;
    EndAction(goesOn ? _lastState : BossState::Targeting);
}

void BossBaseClass::EndAction(BossState next) {
    // Reads and clears the flag in one step, so a worn-off potion stuns him once. The stun then
    // takes the place of the next state.
    if (std::exchange(_isBuffEndPending, false)) {
        RemovedBuff();
    } else {
        _fsm.ChangeState(next);
    }
}

// --- skills

void BossBaseClass::ResetSkillTimer() {
    _skillTimer = Random::Range(skillTimerRange.x, skillTimerRange.y);
    skillCounterActive = true;
}

const SkillConfig& BossBaseClass::GetSkillConfig(SkillType type) const {
    // Static, so that the returned reference stays valid when no skill has this type. Of two
    // skills of one type the first counts.
    static const SkillConfig none;
    auto found = std::ranges::find(skills, type, &SkillConfig::type);
    return found == skills.end() ? none : *found;
}

SkillType BossBaseClass::ChooseASkill() {
    if (useSequencialSkillCast) return skillCastSequence.GetNextSequence();
    return skills[size_t(Random::Range(0, int(skills.size())))].type;
}

void BossBaseClass::CastSkill() {
    _canCastSkill = false;
    bossAnimator->SetAttacking(false);
    PauseBuff();
    skillOnExecute = ChooseASkill();
    const SkillConfig& skill = GetSkillConfig(skillOnExecute);
    if (!skill.needChargeToCast) return UseSkill(skill);
    StopMoving();
    bossAnimator->SetChargingSkill(true);
    PlaySound("Charge");
    _timer = skill.castingDuration;
    _fsm.ChangeState(BossState::ChargingAbility);
}

void BossBaseClass::ChargeSkillEnter() {
    _chargeSuccess = false;
    PauseBuff();
    ChargingAbilityEnter(GetSkillConfig(skillOnExecute));
}

void BossBaseClass::ChargeSkillExit() {
    bossAnimator->SetChargingSkill(false);
    ChargingAbilityExit(!_chargeSuccess);
    if (isDead || _chargeSuccess) return;  // the skill itself goes on
    ResumeBuff();
    ResetSkillTimer();
}

void BossBaseClass::ChargeSkillUpdate() {
    // After the wind-up a kind may stay in this state, as BossPremanCategoryA does while it jumps.
    // This line keeps the skill from being used again in the frames that follow.
    if (_timer <= 0) return;
    const SkillConfig& skill = GetSkillConfig(skillOnExecute);
    _timer -= Time::Delta();
    ChargingAbilityUpdate(skill);
    if (_timer > 0) return;
    // Set before UseSkill, which may leave the state at once: ChargeSkillExit reads it to tell a
    // finished wind-up from one cut short.
    _chargeSuccess = true;
    bossAnimator->SetChargingSkill(false);
    ResetSkillTimer();
    UseSkill(skill);
}

void BossBaseClass::OnSkillAnimationDone() {
    if (isDead || !IsUsingSkill()) return;
    ResumeBuff();
    EndAction(BossState::Targeting);
}

void BossBaseClass::DealAbilityDamage(int value) {
    PlaySound(strikeSound);
    // What he leaves behind burns on, but it never kills: the fight is won.
    PlayerScript::Instance()->playerHealth->ReduceHealth(float(value), isDead);
}

void BossBaseClass::PlaceRing(Vec3 place) {
    constexpr float kAboveGround = 0.12f;  // metres; kerbs are that high
    // The height comes from the boss, not from the place. With him at 2 and the player in the air
    // at 5, the ring lies at 2.12.
    AOETarget->object()->SetPosition({place.x, object()->Position().y + kAboveGround, place.z});
}

// --- the potion

void BossBaseClass::BuffCooldown() {
    _buffCooldownTimer = useBuffInterval;
    _onBuffCooldown = true;
}

void BossBaseClass::ApplyBuffEnter() {
    StopMoving();
    skillCounterActive = false;
    bossAnimator->SetAttacking(false);
    bossAnimator->UsePostion();
}

void BossBaseClass::OnStartDrinkPotion() {
    if (buffBottle) buffBottle->SetActive(true);
}

void BossBaseClass::OnFinishDrinkPorion() {
    if (buffBottle) buffBottle->SetActive(false);
}

void BossBaseClass::OnBodyShapeGain() {
    PlaySound("Buff");
    if (InvincibleFX) InvincibleFX->Play();
    if (hasBuffedBody) bossAnimator->SetBuffedBody(true);
}

void BossBaseClass::OnApplyBuffAnimDone() {
    // Leaving the state is what starts the buff, in ApplyBuffExit. While he still drinks,
    // TakeDamage refuses blows because of the state alone.
    if (!isDead && State() == BossState::ApplyBuff) _fsm.ChangeState(BossState::Targeting);
}

void BossBaseClass::ApplyBuffExit() {
    OnFinishDrinkPorion();
    if (!isDead && buffManager) {
        buffManager->ActivateBuff(BuffType::Invincibility, [this] {
            // Wearing off during a flinch or a skill is just noted, and EndAction stuns him when
            // that is over. In other states the stun comes at once.
            if (State() == BossState::Flinched || IsUsingSkill()) {
                _isBuffEndPending = true;
            } else {
                RemovedBuff();
            }
        });
    }
    skillCounterActive = true;
}

void BossBaseClass::OnBodyShapeLoss() {
    if (InvincibleFX) InvincibleFX->Stop();
    if (hasBuffedBody) bossAnimator->SetBuffedBody(false);
}

void BossBaseClass::RemovedBuff() {
    OnBodyShapeLoss();
    Stunned(debuffStunnDuration);
}

void BossBaseClass::Stunned(float duration) {
    bossAnimator->SetAttacking(false);
    StopMoving();
    bossAnimator->SetStunned(true);
    PlaySound("Stunned");
    if (StunnedFX) StunnedFX->Play();
    skillCounterActive = false;
    _stunnedTimer = duration;
    PauseBuff();
    _fsm.ChangeState(BossState::Stunned);
}

void BossBaseClass::StunnedUpdate() {
    _stunnedTimer -= Time::Delta();
    if (_stunnedTimer <= 0) _fsm.ChangeState(BossState::Targeting);
}

void BossBaseClass::StunnedExit() {
    bossAnimator->SetStunned(false);
    if (StunnedFX) StunnedFX->Stop();
    if (isDead) return;
    skillCounterActive = true;
    // A stun that ran its course starts a full interval. With 3 and 20 seconds, the next potion is
    // due 20 unpaused seconds after the dizziness ends.
    if (_stunnedTimer <= 0) {
        BuffCooldown();
    } else {
        ResumeBuff();
    }
}
