/*
 * Puts two states between arriving at an item and taking it. He walks hidden and can't be hit,
 * appears beside the item, and after that motion spends stealingDuration on the theft. Then the
 * inherited ReachedItem takes over. Nothing hides him again afterwards, even if he must choose
 * another item.
 */
#include "events/obstacles/NPCNinjaThief.h"

#include "characters/NPCObstacleAnimationController.h"
#include "core/sound/AudioManager.h"
#include "engine/physics/Collider.h"
#include "engine/render/ParticleEmitter.h"
#include "interaction/PickablesScript.h"

DESCRIBE(NPCNinjaThief) {
    FIELDS(appearParticle, stealingDuration);
}

void NPCNinjaThief::SpawnNPC() {
    NPCThief::SpawnNPC();
    appearingDuration = animator->GetAnimationDuration("Armature_Ninja Spawn");
    // Added after the base call, so that its own set-up of the states can't discard them.
    _fsm.States[ObstacleNPCState::Spawning] = {[this] { SpawningEnter(); }, [this] {
                                                   if (_fsm.StateElapseTime >= appearingDuration) _fsm.ChangeState(ObstacleNPCState::StealingItem);
                                               }};
    _fsm.States[ObstacleNPCState::StealingItem] = {[this] { StealingItemEnter(); }, [this] { StealingItemUpdate(); }};
    hitBoxCollider->SetEnabled(false);
    npcModel->SetActive(false);
}

/// Perhaps somebody took the last one before his eyes.
void NPCNinjaThief::ItemChosen() { animator->PlayDoingAction(false); }

void NPCNinjaThief::ReachedItem() {
    StopMoving();
    _fsm.ChangeState(ObstacleNPCState::Spawning);
}

void NPCNinjaThief::SpawningEnter() {
    if (appearParticle) appearParticle->Play();
    AudioManager::Instance()->PlaySFXAtPoint("Ninja Poof", object()->Position());
    hitBoxCollider->SetEnabled(true);
    npcModel->SetActive(true);
    animator->PlayIdleAnim();
    animator->PlaySpawnAnim();
}

void NPCNinjaThief::StealingItemEnter() {
    Warn();
    animator->PlayDoingAction(true);
}

void NPCNinjaThief::StealingItemUpdate() {
    // Asked before the time is, since the item may disappear while he is at it.
    if (!_targetStealedItem) return ChooseItemToSteal();
    if (_fsm.StateElapseTime < stealingDuration) return;
    animator->PlayDoingAction(false);
    // The base version by name: his own would make him appear all over again.
    NPCThief::ReachedItem();
}
