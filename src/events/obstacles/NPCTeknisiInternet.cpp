/*
 * Runs a worker through three states: walk to the destination, work there, walk back. The work
 * starts sound, particles and motion on entry and stops them once fixingDuration is over. Only
 * then is the event told that the internet is fixed, so the repair takes the whole motion.
 */
#include "events/obstacles/NPCTeknisiInternet.h"

#include "characters/NPCObstacleAnimationController.h"
#include "engine/audio/AudioSource.h"
#include "engine/render/ParticleEmitter.h"
#include "events/obstacles/EventObstacleInternetMati.h"

DESCRIBE(NPCTeknisiInternet) {
    FIELDS(fixingAudio, fixingParticle);
}

void NPCTeknisiInternet::SpawnNPC() {
    constexpr float kHurries = 2;
    BaseObstacleNPC::SpawnNPC();
    fixingDuration = animator->GetAnimationDuration("Macarena Anim");
    _fsm.Initialize({{ObstacleNPCState::WalkToDestination, {nullptr, [this] { WalkToDestinationUpdate(); }}},
                     {ObstacleNPCState::DoingAction, {[this] { DoingActionEnter(); }, [this] { DoingActionUpdate(); }}},
                     {ObstacleNPCState::WalkToSpawn, WalkToSpawnState()}});
    SetDestinationToTarget(_spawnDestination, kHurries);
    _fsm.ChangeState(ObstacleNPCState::WalkToDestination);
}

void NPCTeknisiInternet::WalkToDestinationUpdate() {
    if (!HasReachedTarget()) return;
    StopMoving();
    _fsm.ChangeState(ObstacleNPCState::DoingAction);
}

void NPCTeknisiInternet::DoingActionEnter() {
    // He takes the rotation of the destination object, so that object's direction decides which
    // way he faces at work.
    object()->SetRotation(_spawnDestination->Rotation());
    animator->PlayIdleAnim();
    animator->PlayDoingAction(true);
    if (fixingAudio) fixingAudio->Play();
    if (fixingParticle) fixingParticle->Play();
}

void NPCTeknisiInternet::DoingActionUpdate() {
    // Nothing below runs before the full duration, and then it runs as he leaves this state.
    if (_fsm.StateElapseTime < fixingDuration) return;
    if (fixingAudio) fixingAudio->Stop();
    if (fixingParticle) fixingParticle->Stop();
    animator->PlayDoingAction(false);
    // Expects the manager of this event to be an EventObstacleInternetMati.
    manager.As<EventObstacleInternetMati>()->InternetFixed();
    ReturnToSpawn(false);
}
