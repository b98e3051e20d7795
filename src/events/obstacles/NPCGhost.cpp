/*
 * Walks the ghost to its target, lets it act there for a number of rounds, and then leaves the
 * rest to its event through ActionDone, which answers with a call such as Haunt or Flee. While it
 * walks or acts, each update asks the event whether there is still a reason to be here; if not, it
 * vanishes. Vanishing merely clears the event, whereas a knockout completes it.
 */
#include "events/obstacles/NPCGhost.h"

#include "characters/Walker.h"
#include "characters/NPCObstacleAnimationController.h"
#include "engine/audio/AudioSource.h"
#include "engine/physics/Collider.h"
#include "events/obstacles/EventObstacleGhost.h"

DESCRIBE(NPCGhost) {
    FIELDS(moveType, actionClip, actionDuration, actionTimes, actionNotice, voice, aura, hauntedArea);
}

EventObstacleGhost& NPCGhost::Sender() const { return *manager.As<EventObstacleGhost>(); }

void NPCGhost::SpawnNPC() {
    BaseObstacleNPC::SpawnNPC();
    // A named motion overrides the duration from the settings.
    if (!actionClip.empty()) actionDuration = animator->GetAnimationDuration(actionClip);
    _fsm.Initialize({{ObstacleNPCState::WalkToDestination, {nullptr, [this] { WalkToDestinationUpdate(); }}},
                     {ObstacleNPCState::DoingAction, {[this] { DoingActionEnter(); }, [this] { DoingActionUpdate(); }}},
                     {ObstacleNPCState::Idle, {}},
                     {ObstacleNPCState::WalkToSpawn, WalkToSpawnState()},
                     {ObstacleNPCState::Despawning, {nullptr, [this] { DespawningUpdate(); }}},
                     {ObstacleNPCState::Dead, DeadState()}});
    SetDestinationToTarget(_spawnDestination, moveType);
    _fsm.ChangeState(ObstacleNPCState::WalkToDestination);
}

void NPCGhost::WalkToDestinationUpdate() {
    if (!Sender().HasReason()) return Vanish();
    if (!HasReachedTarget()) return;
    StopMoving();
    _fsm.ChangeState(ObstacleNPCState::DoingAction);
}

void NPCGhost::DoingActionEnter() {
    constexpr float kFaces = 0.3f;  // metres; on the very spot it stands as the spot does
    // So close to the target, the direction towards it says nothing, so the ghost takes over the
    // target's rotation instead.
    if (walker->IsNear(kFaces)) {
        object()->SetRotation(target->Rotation());
    } else {
        Vec3 at = target->Position();
        object()->LookAt({at.x, object()->Position().y, at.z});
    }
    if (!actionNotice.empty()) Announce(actionNotice);
    animator->PlayIdleAnim();
    Act(true);
}

void NPCGhost::DoingActionUpdate() {
    if (!Sender().HasReason()) return Vanish();
    constexpr float kBreath = 0.4f;  // seconds
    float round = actionDuration + kBreath;
    // The breath after the last round is left out. With 3 rounds of 2 seconds, a round takes 2.4
    // and the whole 6.8: it acts from 0 to 2, 2.4 to 4.4 and 4.8 to 6.8.
    if (_fsm.StateElapseTime < float(actionTimes) * round - kBreath) {
        bool acts = std::fmod(_fsm.StateElapseTime, round) < actionDuration;
        // Only a change is passed on, or the voice would start again with each update.
        if (acts != _isActing) Act(acts);
        return;
    }
    Act(false);
    // The event has to move the ghost out of this state, as Haunt does; otherwise this would run
    // again at the next update.
    Sender().ActionDone(*this);
}

void NPCGhost::Act(bool acts) {
    _isActing = acts;
    animator->PlayDoingAction(acts);
    if (voice) acts ? voice->Play() : voice->Stop();
}

// --- afterwards

void NPCGhost::Vanish() {
    Act(false);
    StopMoving();
    // What can't be seen can't be hit either, during the seconds until it is despawned.
    if (hitBoxCollider) hitBoxCollider->SetEnabled(false);
    if (aura) aura->SetActive(false);
    HideModel();
    manager->EventCleared();
    _fsm.ChangeState(ObstacleNPCState::Despawning);
}

void NPCGhost::DespawningUpdate() {
    constexpr float kPuff = 2;  // seconds
    if (_fsm.StateElapseTime >= kPuff) manager->DespawnNPC(object());
}

void NPCGhost::Haunt() {
    if (hauntedArea) hauntedArea->SetActive(true);
    _fsm.ChangeState(ObstacleNPCState::Idle);
}

void NPCGhost::Flee() {
    constexpr float kFlees = 4;
    ReturnToSpawn(true);
    // Comes last, so that this motion replaces the one it had before.
    animator->PlayMovingAnim(kFlees);
}

// --- driven out

void NPCGhost::OnPunch() {
    // A vanished ghost has already cleared its event, so a late blow must not knock it out.
    if (State() != ObstacleNPCState::Dead && State() != ObstacleNPCState::Despawning) _fsm.ChangeState(ObstacleNPCState::Dead);
}

/// Only the staff do damage.
void NPCGhost::OnZeroHP() {
    if (State() == ObstacleNPCState::Dead || State() == ObstacleNPCState::Despawning) return;
    // The event settles the catch first, for instance by paying stolen money back, and only then
    // does the ghost go down.
    Sender().CaughtByStaff();
    OnPunch();
}

void NPCGhost::KnockedOut() {
    if (voice) voice->Stop();
    if (aura) aura->SetActive(false);
    if (hauntedArea) hauntedArea->SetActive(false);
    manager->EventComplete();
}
