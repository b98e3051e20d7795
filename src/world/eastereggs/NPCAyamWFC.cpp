/*
 * Runs the chicken's fight as a state machine: it waits in Targeting until its timer runs out,
 * punches, and goes back when the clip is done. The clip's own events deal the damage and end the
 * punch, while Move decides in each frame between chasing and standing. The player's death sends
 * it into the dance, and the respawn takes the bar and the chicken away.
 */
#include "world/eastereggs/NPCAyamWFC.h"

#include "combat/EnemyBossHealthDisplay.h"
#include "player/PlayerHealthSystem.h"
#include "player/PlayerScript.h"
#include "ui/GameUIScreensManager.h"
#include "world/eastereggs/EasterEggAyam.h"
#include "world/eastereggs/EasterEggAyamAnimator.h"

DESCRIBE(NPCAyamWFC) {
    FIELDS(ayamAnimator, easterEggManager);
    OPERATIONS(OnAttackAnimStart, OnPunchDealDamage, OnAttackAnimDone);
}

void NPCAyamWFC::InitializeEnemy(bool reset) {
    EnemyBaseClass::InitializeEnemy(reset);
    _fsm.Initialize({{AyamWFCState::Idle, {}},
                     {AyamWFCState::Dancing,
                      {[this] { ayamAnimator->SetDancing(true); }, nullptr, nullptr,
                       [this] {
                           ayamAnimator->SetDancing(false);
                           ayamAnimator->SetIdle(0);
                       }}},
                     {AyamWFCState::Targeting,
                      {[this] {
                           ayamAnimator->SetIdle(2);
                           // Set anew at each entry, so every punch is followed by a full wait.
                           _timer = GetAttackTime();
                       },
                       [this] {
                           LookAtTarget(target);
                           // The time runs only while the target is in range; out of range it
                           // pauses and keeps its rest. With 0.02 s left and a frame of 0.03 s it
                           // drops to -0.01 and the punch starts.
                           if (targetInRange && _timer > 0 && (_timer -= Time::Delta()) <= 0) _fsm.ChangeState(AyamWFCState::Punch);
                       }}},
                     {AyamWFCState::Punch, {[this] { ayamAnimator->SetPunch(true); }, [this] { LookAtTarget(target); }}}});
    _fsm.ChangeState(AyamWFCState::Idle);
    HideBar();
    StopMoving();
}

void NPCAyamWFC::HideBar() { GameUIScreensManager::Instance()->bossHealthHUD->HideHealth(false); }

/// Others may have fought since the bar was filled.
void NPCAyamWFC::AttackTarget() {
    isCombating = isPunchable = true;
    _isPlayerDead = false;
    target = ThePlayer();
    if (stat) GameUIScreensManager::Instance()->bossHealthHUD->SetBossHP(health, stat->enemyName);
    ShowHealth();
    Ref<PlayerHealthSystem> player = PlayerScript::Instance()->playerHealth;
    // Removing first leaves one subscription however often the attack is started.
    player->onZeroHP.Remove(this, &NPCAyamWFC::OnPlayerDie);
    player->onZeroHP.Add(this, &NPCAyamWFC::OnPlayerDie);
    player->onRespawn.Remove(this, &NPCAyamWFC::OnPlayerRespawn);
    player->onRespawn.Add(this, &NPCAyamWFC::OnPlayerRespawn);
    _fsm.ChangeState(AyamWFCState::Targeting);
}

void NPCAyamWFC::OnUpdate() {
    // There are no states until InitializeEnemy has run, and updates may come before that.
    if (_fsm.States.empty()) return;
    _fsm.Update();
    Move();
}

void NPCAyamWFC::Move() {
    if (State() != AyamWFCState::Targeting && State() != AyamWFCState::Punch) return;
    float away = DistanceTo(target);
    // At exactly distanceToTarget neither branch runs, and the chicken keeps what it was doing.
    if (away < distanceToTarget) {
        targetInRange = true;
        StopMoving();
        ayamAnimator->SetIdle(2);
    } else if (away > distanceToTarget) {
        targetInRange = false;
        SetDestinationToTarget(target);
        ayamAnimator->SetIdle(1);
    }
}

void NPCAyamWFC::OnAttackAnimStart() { PlaySound("Punch Swish"); }

void NPCAyamWFC::OnPunchDealDamage() {
    // The distance is measured again when the blow lands, so a player who stepped back during the
    // swing is not hit.
    if (_isPlayerDead || DistanceTo(target) >= distanceToTarget) return;
    PlaySound("Player Hit");
    PlayerScript::Instance()->playerHealth->ReduceHealth(float(damage), false);
}

void NPCAyamWFC::OnAttackAnimDone() {
    ayamAnimator->SetPunch(false);
    // The punch clip may still end after the player's death, and a change to Targeting would break
    // off the dance.
    if (!_isPlayerDead) _fsm.ChangeState(AyamWFCState::Targeting);
}

void NPCAyamWFC::OnPlayerDie() {
    PlayerScript::Instance()->playerHealth->onZeroHP.Remove(this, &NPCAyamWFC::OnPlayerDie);
    // Set before the state changes, because the clip events check it to stop hitting and to leave
    // the dance alone.
    _isPlayerDead = true;
    StopMoving();
    ayamAnimator->SetPunch(false);
    ayamAnimator->SetDancingSpeed(1);
    SetDancing();
}

void NPCAyamWFC::OnPlayerRespawn() {
    PlayerScript::Instance()->playerHealth->onRespawn.Remove(this, &NPCAyamWFC::OnPlayerRespawn);
    HideBar();
    easterEggManager->DeactivateChicken();
}
