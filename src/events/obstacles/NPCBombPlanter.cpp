/*
 * Picks a random suitable PC, walks there, plays the planting motion, hands the tower to the event
 * and runs off. Without such a PC he comes only if he is awaited, walks to the usual destination
 * and turns back there; otherwise the event completes and he is despawned at once. If the setup is
 * removed before he is done, he gives up. What a knockout does to the event depends on whether a
 * bomb is ticking.
 */
#include "events/obstacles/NPCBombPlanter.h"

#include "characters/NPCObstacleAnimationController.h"
#include "characters/Walker.h"
#include "core/CoreExtension.h"
#include "core/sound/AudioManager.h"
#include "engine/audio/AudioSource.h"
#include "events/obstacles/EventObstacleBombPlanter.h"
#include "venue/LanoraManager.h"
#include "venue/stations/PCParts.h"
#include "venue/stations/Stations.h"

DESCRIBE(NPCBombPlanter) { FIELDS(bomberAudio); }

EventObstacleBombPlanter& NPCBombPlanter::Sender() const { return *manager.As<EventObstacleBombPlanter>(); }

void NPCBombPlanter::SpawnNPC() {
    constexpr float kHurries = 2;
    using S = ObstacleNPCState;
    BaseObstacleNPC::SpawnNPC();
    // Taken from the motion itself, so that the bomb is planted just as it ends.
    plantingBombDuration = animator->GetAnimationDuration("Armature_Bomber Planting");
    if (bomberAudio) bomberAudio->Play();
    _fsm.Initialize({{S::Idle, {}},
                     {S::WalkToDestination, {nullptr, [this] {
                                                 if (!HasReachedTarget()) return;
                                                 // The case of the awaited one who found no PC: he
                                                 // has arrived, but has nothing to plant his bomb in.
                                                 if (!targetPC) return AbortAction();
                                                 StopMoving();
                                                 _fsm.ChangeState(S::PlantingBomb);
                                             }}},
                     {S::PlantingBomb, {[this] { PlantingBombEnter(); }, [this] { PlantingBombUpdate(); }}},
                     {S::WalkToSpawn, {nullptr, [this] {
                                           if (!HasReachedTarget()) return;
                                           StopMoving();
                                           manager->DespawnNPC(Ref<Object>(object()));
                                       }}},
                     {S::Dead, DeadState()}});
    // He rests here until a target is known, since the branch without one returns before any walk
    // begins.
    _fsm.ChangeState(S::Idle);
    targetPC = SelectTargetCPU();
    if (targetPC) {
        targetPC->OnSetupRemoved.Add(this, &NPCBombPlanter::AbortAction);
    } else if (manager->IsAwaited()) {
        Announce("popup-bomb-carrier");
    } else {
        Sender().EventComplete();
        return manager->DespawnNPC(Ref<Object>(object()));
    }
    SetDestinationToTarget(targetPC ? Ref<Object>(targetPC->object()) : _spawnDestination, kHurries);
    _fsm.ChangeState(S::WalkToDestination);
}

Ref<PCTableScript> NPCBombPlanter::SelectTargetCPU() const {
    std::vector<Ref<PCTableScript>> fit;
    for (const Ref<LanoraTableScript>& one : LanoraManager::Instance()->Stations(StationKind::PC)) {
        Ref<PCTableScript> pc = one.As<PCTableScript>();
        Ref<PCPartTowerScript> tower = pc ? pc->GetTowerBeingUsed() : nullptr;
        // The null test comes first, as a station may have no tower in use.
        if (tower && tower->bombObject && !tower->IsRusak() && tower->partTheme == PCPartThemeEnum::Normal) fit.push_back(pc);
    }
    return fit.empty() ? nullptr : CoreExtension::GetRandomItem(fit);
}

void NPCBombPlanter::PlantingBombEnter() {
    walker->TurnTowards(Ref<Object>(targetPC->object()));
    AudioManager::Instance()->PlaySFXAtPoint("Bomb Planted", object()->Position());
    animator->PlayIdleAnim();
    animator->PlayDoingAction(true);
}

void NPCBombPlanter::PlantingBombUpdate() {
    if (_fsm.StateElapseTime < plantingBombDuration) return;
    Announce("popup-bomb-planter");
    // Stops listening before the bomb is handed over: from here on, removing the setup must not
    // complete the event through AbortAction.
    targetPC->OnSetupRemoved.Remove(this, &NPCBombPlanter::AbortAction);
    Sender().BombPlanted(targetPC->GetTowerBeingUsed());
    RunOff();
}

void NPCBombPlanter::RunOff() {
    animator->PlayDoingAction(false);
    ReturnToSpawn(true);
}

void NPCBombPlanter::AbortAction() {
    // Once he is running off or knocked out there is nothing to abort, and the event must not be
    // completed from here.
    if (State() != ObstacleNPCState::WalkToDestination && State() != ObstacleNPCState::PlantingBomb) return;
    RunOff();
    Sender().EventComplete();
}

void NPCBombPlanter::OnPunch() {
    // A further blow must not enter the state anew.
    if (State() != ObstacleNPCState::Dead) _fsm.ChangeState(ObstacleNPCState::Dead);
}

void NPCBombPlanter::KnockedOut() {
    if (bomberAudio) bomberAudio->Stop();
    // Otherwise a setup removed later would still call him.
    if (targetPC) targetPC->OnSetupRemoved.Remove(this, &NPCBombPlanter::AbortAction);
    // What he planted still has to be dealt with.
    Sender().IsBombTicking() ? Sender().EventCleared() : Sender().EventComplete();
}
