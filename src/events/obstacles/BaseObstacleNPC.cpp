/*
 * Drives a troublemaker of an event through a state machine: it appears at a spawn point, walks to
 * its target, and ends by walking back or by being knocked out. Spawn hands it its event and
 * points before SpawnNPC sets up the walker and the health. Each frame OnUpdate first settles
 * whether the NPC must wait for an absent player and then runs the current state. Both ends lead
 * to the event's DespawnNPC.
 */
#include "events/obstacles/BaseObstacleNPC.h"

#include "characters/EnemyHealthDisplay.h"
#include "characters/NPCObstacleAnimationController.h"
#include "characters/RagdollController.h"
#include "characters/Walker.h"
#include "core/sound/AudioManager.h"
#include "engine/physics/Collider.h"
#include "engine/render/ParticleEmitter.h"
#include "events/EventManager.h"
#include "quests/QuestManager.h"
#include "ui/PopupTextManager.h"
#include "world/achievements/AchievementManager.h"

DESCRIBE(BaseObstacleNPC) {
    FIELDS(minimumDistanceToTarget, npcStat, oneHitKill, hurtSound, deed,
           achievement, animator, npcModel, healthBar, particleDespawnPos, despawnParticle, hitBoxCollider, ragdollController, mapMark);
}

Ref<BaseObstacleNPC> BaseObstacleNPC::Spawn(EventBaseClass& event, const Ref<Object>& spawnPoint,
                                            const Ref<Object>& destination) {
    Ref<BaseObstacleNPC> npc = TheWorld()
                                   .Copy(event.GetNPCPrefab(), spawnPoint->Position(), spawnPoint->Rotation(), event.object())
                                   ->Get<BaseObstacleNPC>();
    npc->manager = &event;
    npc->_spawnPoint = spawnPoint;
    npc->_spawnDestination = destination;
    event.eventStart = true;
    npc->SpawnNPC();
    return npc;
}

void BaseObstacleNPC::SpawnNPC() {
    walker = Get<Walker>();
    walker->onStuck.Add(walker.Get(), &Walker::SkipWay);  // else its event would never end
    healthPoint = npcStat ? npcStat->healthPoint : 0;
    if (!healthBar) return;
    healthBar->SetHP(float(healthPoint));
    healthBar->HideHealth(true);
}

void BaseObstacleNPC::OnUpdate() {
    if (_fsm.States.empty()) return;
    // Asked every frame, so that it also ends the waiting. A dead, despawning or leaving NPC goes
    // on, or its removal would hang until the player is back.
    Wait(EventManager::IsPlayerAway() && !IsHarmless());
    if (!waits) _fsm.Update();
}

bool BaseObstacleNPC::IsHarmless() const {
    return State() == ObstacleNPCState::Dead || State() == ObstacleNPCState::Despawning || State() == ObstacleNPCState::WalkToSpawn;
}

void BaseObstacleNPC::Wait(bool now) {
    // exchange stores the new state and gives the old one, so what follows runs once at each
    // change, and for an NPC that isn't on its way not at all.
    if (now == std::exchange(waits, now) || !isOnItsWay) return;
    // Passed as a copy, since SetDestinationToTarget assigns to target and would otherwise be
    // given that same variable.
    if (!now) return SetDestinationToTarget(Ref<Object>(target), moveType, isRunning);
    walker->Stop();
    animator->PlayIdleAnim();
}

// --- walking

void BaseObstacleNPC::SetDestinationToTarget(const Ref<Object>& to, float moveType, bool isRunning) {
    target = to;
    this->moveType = moveType;
    this->isRunning = isRunning;
    isOnItsWay = true;
    animator->PlayMovingAnim(moveType);
    walker->Follow(to, isRunning);
}

void BaseObstacleNPC::ReturnToSpawn(bool isRunning) {
    constexpr float kWalk = 1, kRun = 3;
    SetDestinationToTarget(_spawnPoint, isRunning ? kRun : kWalk, isRunning);
    _fsm.ChangeState(ObstacleNPCState::WalkToSpawn);
}

State BaseObstacleNPC::WalkToSpawnState() {
    return {nullptr, [this] { WalkToSpawnUpdate(); }};
}

void BaseObstacleNPC::WalkToSpawnUpdate() {
    if (!HasReachedTarget()) return;
    StopMoving();
    Escaped();
    manager->EventComplete();
    manager->DespawnNPC(object());
}

void BaseObstacleNPC::StopMoving() {
    isOnItsWay = false;
    walker->Stop();
}

/// As near as it can get also counts: somebody may have put a table there.
bool BaseObstacleNPC::HasReachedTarget() const {
    return walker->IsNear(minimumDistanceToTarget) || walker->HasArrived();
}

// --- being hit

bool BaseObstacleNPC::Punched(bool is1HitPunch) {
    OnPunch();
    return is1HitPunch;
}

void BaseObstacleNPC::TakeDamage(int damage) {
    // With 100 health a hit of 30 brings up the bar and leaves 70; a hit of 100 or more doesn't
    // bring it up and ends in OnZeroHP. With oneHitKill the health isn't counted down and any hit
    // is enough.
    if (damage < healthPoint && healthBar && !healthBar->isHealthBarActive) healthBar->DisplayHealth();
    if (!oneHitKill) {
        healthPoint -= damage;
        if (healthBar) healthBar->UpdateHealthUI(float(healthPoint));
        if (healthPoint > 0) return;
    }
    if (healthBar) healthBar->HideHealth(true);
    OnZeroHP();
}

State BaseObstacleNPC::DeadState() {
    return {[this] { DeadEnter(); }, [this] { DeadUpdate(); }};
}

// The walker and the animated body are stopped before the ragdoll takes over, so that they don't
// work against the physics. The hit box goes off so that the lying body no longer offers it as a
// target, and deed and achievement are counted here, once for each entry into the state.
void BaseObstacleNPC::DeadEnter() {
    constexpr float kLies = 10;  // seconds
    deadTimer = kLies;
    if (mapMark) mapMark->SetActive(false);
    if (!hurtSound.empty()) AudioManager::Instance()->PlaySFXAtPoint(hurtSound, object()->Position());
    StopMoving();
    animator->SetBodyEnabled(false);
    animator->SetBlendShapeEyeClosed(true);
    if (hitBoxCollider) hitBoxCollider->SetEnabled(false);
    if (ragdollController) ragdollController->SetRagdoll(true);
    QuestManager::ReportDeed(deed);
    if (achievement != AchievementGroup::NONE) AchievementManager::Instance()->AddAchievementProgress(achievement, 1);
    if (!announced.empty()) PopupTextManager::Instance()->topPopup->Withdraw(announced);
    KnockedOut();
}

// Of the 10 seconds the body lies in sight for 7.5; for the last 2.5 the model is hidden while the
// object stays, which leaves the particles time to play.
void BaseObstacleNPC::DeadUpdate() {
    constexpr float kUnseen = 2.5f;  // seconds at the end
    deadTimer -= Time::Delta();
    if (deadTimer <= 0) return manager->DespawnNPC(object());
    if (deadTimer <= kUnseen) HideModel();
}

void BaseObstacleNPC::Announce(const std::string& textID) {
    PopupTextManager::Instance()->topPopup->AddNotify(textID);
    announced = textID;
    if (mapMark) mapMark->SetActive(true);
}

void BaseObstacleNPC::HideModel() {
    // DeadUpdate calls this each frame at the end; the check lets the particles start just once.
    if (!npcModel || !npcModel->IsActiveSelf()) return;
    if (despawnParticle) {
        if (particleDespawnPos) despawnParticle->object()->SetPosition(particleDespawnPos->Position());
        despawnParticle->Play();
    }
    npcModel->SetActive(false);
}
