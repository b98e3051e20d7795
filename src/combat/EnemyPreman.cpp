/*
 * Runs a street thug from spawning to despawning. Once he sights the player he walks up and asks
 * for money; GiveMoney then sends him off paid or into the fight, and blows can start it as well.
 * OnUpdate runs the state first and then Move, which follows the target and keeps targetInRange
 * for the states to read. His clips call back to land a blow and to leave the punching states.
 * Spawn has to come first, because without its states he does nothing.
 */
#include "combat/EnemyPreman.h"

#include <fmt/core.h>

#include "characters/EnemyHealthDisplay.h"
#include "characters/RagdollController.h"
#include "characters/Walker.h"
#include "combat/EnemyAnimationController.h"
#include "combat/EnemySpawner.h"
#include "core/GameManager.h"
#include "core/LevelXPManager.h"
#include "engine/Random.h"
#include "engine/animation/Ragdoll.h"
#include "engine/physics/Collider.h"
#include "engine/physics/RigidBody.h"
#include "engine/render/ParticleEmitter.h"
#include "game/GameInputManager.h"
#include "interaction/tools/BaseballBat.h"
#include "player/PlayerHealthSystem.h"
#include "player/PlayerScript.h"
#include "quests/QuestManager.h"
#include "quests/dialogue/QuestDialogScript.h"
#include "world/achievements/AchievementManager.h"

static const Deed kBeaten("thug-beaten");

DESCRIBE(EnemyPreman) {
    FIELDS(maxChaseDistance, backToIdleDelay, payValue, animator, premanModel, despawnParticle, dialogue, spawner, enemySpawner);
    OPERATIONS(onPlayerSighted, GiveMoney, OnAttackAnimStart, OnPunchDealDamage, OnHeavyPunchDealDamage, OnAttackAnimDone);
}

// --- coming and going

void EnemyPreman::Spawn(const Ref<Object>& spawnPos, const Ref<EnemySpawner>& by) {
    object()->SetPose(spawnPos->Position(), spawnPos->Rotation());
    // Kept as his home: the chase is measured from here, and he walks back to it.
    spawner = spawnPos;
    enemySpawner = by;
    InitializeEnemy(false);
}

void EnemyPreman::InitializeEnemy(bool reset) {
    EnemyBaseClass::InitializeEnemy(reset);
    // Only the first time, or a reset would add the handler for the player's death once more.
    if (_fsm.States.empty()) {
        BuildStates();
        PlayerScript::Instance()->playerHealth->onZeroHP.Add(this, &EnemyPreman::OnPlayerDie);
    }
    _fsm.ChangeState(EnemyState::Idle);
    // Needs at least one amount in payValue. The choice holds for the talk and for the payment.
    _requestedPayAmount = payValue[size_t(Random::Range(0, int(payValue.size())))];
    _isDialogueStarted = _onReachDespawnPoint = false;
    SetWild(false);
}

void EnemyPreman::BuildStates() {
    // Each entry names what runs on entering and then what runs in each update. Both punching
    // states have no way out of their own: OnAttackAnimDone, a flinch, the way home or a defeat
    // ends them.
    _fsm.Initialize({{EnemyState::Idle, {}},
                     {EnemyState::WalkToDespawn, {[this] { walkToDespawnEnter(); }, [this] { walkToDespawnUpdate(); }}},
                     {EnemyState::WalkToSpawn, {[this] { walkToSpawnEnter(); }, [this] { walkToSpawnUpdate(); }}},
                     {EnemyState::ApproachTarget, {nullptr, [this] { approachTargetUpdate(); }}},
                     {EnemyState::Targeting, {[this] { targetingEnter(); }, [this] { targetingUpdate(); }}},
                     {EnemyState::Punching, {[this] { animator->PlayAttackAnim(false); }, [this] { LookAtTarget(target); }}},
                     {EnemyState::HeavyPunching,
                      {[this] {
                           animator->PlayAttackAnim(true);
                           PlaySound("Heavy Blow");
                       },
                       [this] { LookAtTarget(target); }}},
                     {EnemyState::Flinched, {[this] { flinchedEnter(); }, [this] { flinchedUpdate(); }}},
                     {EnemyState::Regenerating, {[this] { _timer = 1; }, [this] { regeneratingUpdate(); }}},
                     {EnemyState::Dead, {[this] { deadEnter(); }, [this] { deadUpdate(); }}}});
}

void EnemyPreman::OnDestroyed() {
    // The shared flag would outlast him otherwise. The game manager may already be gone when
    // everything shuts down.
    if (_isWild && GameManager::HasInstance()) SetWild(false);
}

void EnemyPreman::OnUpdate() {
    if (_fsm.States.empty()) return;
    _fsm.Update();
    // Asked after the update, which may just have changed the state.
    if (State() != EnemyState::Dead) Move();
}

void EnemyPreman::Move() {
    // Only in these states and while approaching is the distance measured; elsewhere targetInRange
    // keeps its last value.
    bool fights = State() == EnemyState::Targeting || State() == EnemyState::Punching || State() == EnemyState::HeavyPunching;
    if (!fights && State() != EnemyState::ApproachTarget) return;
    float away = DistanceTo(target);
    if (away < distanceToTarget) {
        targetInRange = true;
        StandAndFight();
        animator->PlayIdleAnim(true);
        return;
    }
    // At exactly this distance nothing changes, neither the flag nor the motion.
    if (away == distanceToTarget) return;
    targetInRange = false;
    // Who is wild follows without a limit.
    if (!_isWild && DistanceTo(spawner) > maxChaseDistance) return ReturnToSpawn();
    SetDestinationToTarget(target);
    animator->PlayMoveAnim(true, false);
}

void EnemyPreman::SetWild(bool wild) {
    // A calm thug's SetWild(false) leaves the shared flag alone, so spawning one doesn't calm
    // another. The old _isWild is needed here and is overwritten only afterwards.
    if (wild || _isWild) GameManager::Instance()->isPremanWild = wild;
    _isWild = wild;
}

// --- asking for money

void EnemyPreman::onPlayerSighted() {
    Ref<GameInputManager> modes = GameInputManager::Instance();
    if (State() == EnemyState::Dead || modes->IsInMotor()) return;
    // While one is wild, the others skip the talk and fight at sight.
    if (GameManager::Instance()->isPremanWild) isCombating = _isDialogueStarted = true;
    for (Event<>* busy : {&modes->OnStartDialogueCutscene, &modes->OnStartTimelineCutscene, &modes->OnPlayerNaikMotor}) {
        // Removing first keeps repeated sightings from piling up handlers.
        busy->Remove(this, &EnemyPreman::ReturnToSpawn);
        busy->Add(this, &EnemyPreman::ReturnToSpawn);
    }
    // Going home doesn't clear isCombating, so who has fought once attacks at the next sighting.
    // Who has only talked doesn't ask again until InitializeEnemy.
    if (isCombating) {
        AttackTarget();
    } else if (!_isDialogueStarted) {
        target = ThePlayer();
        _hasInteractWithPlayer = false;
        _fsm.ChangeState(EnemyState::ApproachTarget);
    }
}

void EnemyPreman::approachTargetUpdate() {
    LookAtTarget(target);
    if (!targetInRange || _hasInteractWithPlayer) return;
    _hasInteractWithPlayer = true;
    TalkToTarget();
}

/// The talk sends him home, at once or after its fade: either way he stands still while he talks.
void EnemyPreman::TalkToTarget() {
    StartDialogue();
    // Must come after StartDialogue: if the cutscene's event calls ReturnToSpawn within it, this
    // replaces WalkToSpawn.
    _fsm.ChangeState(EnemyState::Idle);
}

void EnemyPreman::StartDialogue() {
    animator->PlayIdleAnim(false);
    animator->SetInDialogue(true);
    CutsceneCalls calls{.substitutions = {{"{money}", fmt::format("{}", _requestedPayAmount)}}};
    _isDialogueStarted = true;
    // Exactly the amount is enough: asked for 20, a player with 20 gets the starting cutscene, one
    // with 19 the ending one.
    if (GameManager::Instance()->GetCurrency(MoneyType::Lp) >= _requestedPayAmount) {
        dialogue->StartAnyStartingCutscene(calls);
    } else {
        dialogue->StartAnyEndingCutscene(calls);
    }
}

void EnemyPreman::GiveMoney(bool isGiven) {
    animator->SetInDialogue(false);
    // Refusing starts the fight, and no money is taken.
    if (!isGiven) return AttackTarget();
    if (enemySpawner) enemySpawner->SetSpawnerState(EnemySpawner::kSpent);
    GameManager::Instance()->ReduceCurrency(MoneyType::Lp, _requestedPayAmount, false);
    _fsm.ChangeState(EnemyState::WalkToDespawn);
}

void EnemyPreman::walkToDespawnEnter() {
    if (!enemySpawner) return;
    enemySpawner->guardingArea->SetEnabled(false);
    SetDestinationToTarget(enemySpawner->despawnPos, false);
    // Clears isCombat, which the walk itself doesn't touch.
    animator->PlayIdleAnim(false);
    animator->PlayMoveAnim(false, false);
}

void EnemyPreman::walkToDespawnUpdate() {
    // Either being near or the walker's own arrival counts, in case he can't get within reach of
    // the point.
    if (!enemySpawner || (DistanceTo(enemySpawner->despawnPos) >= distanceToTarget && !walker->HasArrived())) return;
    // From here on Provoke does nothing, so a late blow can't pull him back into a fight.
    _onReachDespawnPoint = true;
    enemySpawner->DespawnEnemy();
}

// --- fighting

void EnemyPreman::AttackTarget() {
    // Has to come before target is set. Still walking home with the player as target, he would
    // look to SetDestinationToTarget as if he were following already.
    StopMoving();
    isCombating = isPunchable = true;
    target = ThePlayer();
    animator->SetBlendShapeAngry(true);
    if (!healthDisplay->isHealthBarActive) ShowHealth();
    _fsm.ChangeState(EnemyState::Targeting);
}

void EnemyPreman::targetingEnter() {
    animator->PlayIdleAnim(true);
    ChooseAttack();
}

void EnemyPreman::targetingUpdate() {
    LookAtTarget(target);
    if (IsPlayerDead()) return ReturnToSpawn();
    // The order matters: the countdown only runs while the player is in reach.
    if (targetInRange && IsAttackDue()) _fsm.ChangeState(_attackType == 1 ? EnemyState::HeavyPunching : EnemyState::Punching);
}

void EnemyPreman::OnAttackAnimStart() { PlaySound("Punch Swish"); }

void EnemyPreman::OnPunchDealDamage() {
    // Reach is measured again as the blow lands, so stepping back in time avoids it.
    if (DistanceTo(target) < distanceToTarget) Strike(StrikeDamage(), "Player Hit");
    // A miss uses up the blow as well, and the next Targeting chooses a new one.
    _isAttackTypeSet = false;
    // One hit may interrupt him from now on; flinchedEnter takes that back.
    _canFlinched = true;
}

void EnemyPreman::OnAttackAnimDone() {
    animator->StopAttackAnim();
    // A flinch, the way home or a defeat may have come before the clip's end, and Targeting
    // mustn't replace them.
    if (State() == EnemyState::Punching || State() == EnemyState::HeavyPunching) _fsm.ChangeState(EnemyState::Targeting);
}

bool EnemyPreman::Punched(bool) {
    if (isDead) return false;
    // Provoking him again would throw him back to Targeting in the middle of a blow.
    if (!_isWild) Provoke();
    TakeDamage(punchedDamage);
    return true;
}

/// Who is already fighting only feels it.
void EnemyPreman::BatHit(int value) {
    if (isDead) return;
    // Comes before the damage, which is ignored outside a fight.
    if (!isCombating || State() == EnemyState::WalkToDespawn || State() == EnemyState::Idle) Provoke();
    TakeDamage(value);
}

void EnemyPreman::Provoke() {
    if (_onReachDespawnPoint) return;
    AttackTarget();
    SetWild(true);
}

void EnemyPreman::TakeDamage(int value) {
    if (isDead || !isCombating || State() == EnemyState::Regenerating) return;
    bool isGoingHome = State() == EnemyState::WalkToSpawn;
    // With a chase distance of 10, a hit 6 metres from home is ignored, while one at 4 metres
    // hurts and brings him back into the fight.
    if (isGoingHome && DistanceTo(spawner) > maxChaseDistance / 2) return;
    EnemyBaseClass::TakeDamage(value);
    PlaySound("Preman Hit");
    // The hit may have beaten him, and the changes of state below would undo Dead.
    if (isDead) return;
    if (isGoingHome) {
        AttackTarget();
    } else if (_canFlinched) {
        // Remembered so that flinchedUpdate can take up a punch again.
        _lastState = State();
        Flinch();
    }
}

void EnemyPreman::AttackParry(int returned, BaseballBat& bat) {
    TakeDamage(returned);
    if (!isDead && bat.ReturnDamagePercentage() / 100 * float(bat.batDamage()) <= float(health)) Flinch();
}

void EnemyPreman::Flinch() {
    animator->StopAttackAnim();
    _fsm.ChangeState(EnemyState::Flinched);
}

void EnemyPreman::flinchedEnter() {
    StopMoving();
    _canFlinched = false;
    animator->PlayFlincedAnim();
    // Replaces the countdown to his next blow. A missing clip gives 0, and the flinch ends at the
    // next update.
    _timer = animator->GetAnimationDuration("NPC Enemy Flinched");
}

void EnemyPreman::flinchedUpdate() {
    _timer -= Time::Delta();
    if (_timer > 0) return;
    // An interrupted punch starts from the beginning; from other states he goes on to Targeting.
    bool goesOn = _lastState == EnemyState::Punching || _lastState == EnemyState::HeavyPunching;
    _fsm.ChangeState(goesOn ? _lastState : EnemyState::Targeting);
}

// --- going home

void EnemyPreman::ReturnToSpawn() {
    Ref<GameInputManager> modes = GameInputManager::Instance();
    for (Event<>* busy : {&modes->OnStartDialogueCutscene, &modes->OnStartTimelineCutscene, &modes->OnPlayerNaikMotor}) {
        // Even a beaten one lets go of the events; only the walk is kept from him.
        busy->Remove(this, &EnemyPreman::ReturnToSpawn);
    }
    if (isDead) return;
    SetWild(false);
    StopMoving();
    _fsm.ChangeState(EnemyState::WalkToSpawn);
}

// Only calms him: targetingUpdate notices the death and sends him home.
void EnemyPreman::OnPlayerDie() { SetWild(false); }

void EnemyPreman::walkToSpawnEnter() {
    animator->StopAttackAnim();
    animator->SetBlendShapeAngry(false);
    animator->PlayIdleAnim(false);
    _waitToReturnToSpawn = true;
    // He stands for this long before he sets out. After that the same timer counts the seconds
    // between heals.
    _timer = backToIdleDelay;
}

void EnemyPreman::walkToSpawnUpdate() {
    if (_waitToReturnToSpawn) {
        _timer -= Time::Delta();
        if (_timer > 0) return;
        _timer = 1;
        _waitToReturnToSpawn = false;
        // Makes home his target, so a new fight has to name the player again.
        SetDestinationToTarget(spawner, false);
        animator->PlayMoveAnim(false, false);
        return;
    }
    Regen();
    if (DistanceTo(spawner) >= distanceToTarget) return;
    StopMoving();
    animator->PlayIdleAnim(false);
    // Arriving within reach isn't exact; this puts him back in his place.
    walker->SnapTo(spawner);
    HideHealth(false);
    _fsm.ChangeState(EnemyState::Regenerating);
}

bool EnemyPreman::Regen() {
    _timer -= Time::Delta();
    if (_timer > 0) return false;
    _timer = 1;
    // With 8 of 10 left and 3 a second, one step gives 10, not 11.
    health = std::min(maxHealth, health + healPerSec);
    healthDisplay->UpdateHealthUI(float(health));
    return true;
}

void EnemyPreman::regeneratingUpdate() {
    // Fullness is only asked when a second is over, so he stays at least one second, unhurt by
    // blows.
    if (Regen() && health == maxHealth) _fsm.ChangeState(EnemyState::Idle);
}

// --- beaten

void EnemyPreman::OnDead() {
    // Set before the rest, so that TakeDamage turns away further hits and the rewards below come
    // once.
    isDead = true;
    animator->StopAttackAnim();
    animator->SetBlendShapeEyeClosed(true);
    _fsm.ChangeState(EnemyState::Dead);
    QuestManager::ReportDeed(kBeaten);
    LevelXPManager::Instance()->AddXP(LevelXPManager::XP_FIGHT_PREMAN_WON);
    AchievementManager::Instance()->AddAchievementProgress(AchievementGroup::Preman, 1);
}

void EnemyPreman::deadEnter() {
    StopMoving();
    _timer = despawnDelay;
    _isWaitingForDespawn = true;
    HideHealth(false);
    // A running animator would hold the bones that the ragdoll has to move.
    animator->SetBodyEnabled(false);
    if (hitBox) hitBox->SetEnabled(false);
    if (ragdollController) ragdollController->SetRagdoll(true);
    SetWild(false);
}

void EnemyPreman::deadUpdate() {
    _timer -= Time::Delta();
    if (_timer > 0) return;
    // Second stage: with a despawnDelay of 3 the model disappears after 3 seconds, and the spawner
    // is told one second later, which leaves the particles time to play.
    if (!_isWaitingForDespawn) {
        if (enemySpawner) enemySpawner->DespawnEnemy();
        return;
    }
    _isWaitingForDespawn = false;
    _timer = 1;
    if (despawnParticle) {
        Ref<Ragdoll> doll = object()->GetInChildren<Ragdoll>();
        // The body may have fallen away from its object, so the particles go to the torso.
        if (doll && doll->IsOn()) despawnParticle->object()->SetPosition(doll->Torso()->object()->Position());
        despawnParticle->Play();
    }
    premanModel->SetActive(false);
}
