/*
 * Runs the kid through three states: walk to the customer, pester, walk back. The first two ask
 * the event in each update whether the victim is still there, and turn back if not. A blow sends
 * the kid away as well, but first calms the customer.
 */
#include "events/obstacles/NPCBocilKematian.h"

#include "characters/NPCObstacleAnimationController.h"
#include "core/sound/AudioManager.h"
#include "engine/physics/Collider.h"
#include "events/obstacles/EventObstacleBocilKematian.h"
#include "venue/customers/CustomerScript.h"

DESCRIBE(NPCBocilKematian) {}

EventObstacleBocilKematian& NPCBocilKematian::Sender() const { return *manager.As<EventObstacleBocilKematian>(); }

void NPCBocilKematian::SpawnNPC() {
    constexpr float kHurries = 2;
    BaseObstacleNPC::SpawnNPC();
    _fsm.Initialize({{ObstacleNPCState::WalkToDestination, {nullptr, [this] { WalkToDestinationUpdate(); }}},
                     {ObstacleNPCState::AnnoyCustomer, {[this] { AnnoyCustomerEnter(); }, [this] {
                                                            // Pestering has no time limit: it goes on until the
                                                            // victim is gone or the kid is hit.
                                                            if (!Sender().HasVictim()) BackToSpawn(false);
                                                        }}},
                     {ObstacleNPCState::WalkToSpawn, WalkToSpawnState()}});
    SetDestinationToTarget(_spawnDestination, kHurries);
    _fsm.ChangeState(ObstacleNPCState::WalkToDestination);
}

void NPCBocilKematian::WalkToDestinationUpdate() {
    // Tested before arrival, so that AnnoyCustomerEnter can use the victim without asking again.
    if (!Sender().HasVictim()) return BackToSpawn(false);
    if (!HasReachedTarget()) return;
    StopMoving();
    _fsm.ChangeState(ObstacleNPCState::AnnoyCustomer);
}

void NPCBocilKematian::AnnoyCustomerEnter() {
    const Ref<CustomerScript>& victim = Sender().Victim();
    Vec3 at = victim->object()->Position();
    // Looks at a point on its own height, so that it turns without tilting.
    object()->LookAt({at.x, object()->Position().y, at.z});
    AudioManager::Instance()->PlaySFXAtPoint("Bocil Kematian Annoying", object()->Position());
    Announce("popup-bocil-kematian");
    animator->PlayIdleAnim();
    animator->PlayDoingAction(true);
    victim->SetCustomerState(CustomerState::Annoyed);
    victim->SetCustomerAnnoyed(true);
}

/// From now on the event is over for a save.
void NPCBocilKematian::BackToSpawn(bool isRunning) {
    animator->PlayDoingAction(false);
    // It can't be hit any more on its way out.
    hitBoxCollider->SetEnabled(false);
    manager->eventComplete = true;
    ReturnToSpawn(isRunning);
}

void NPCBocilKematian::OnPunch() {
    // Already leaving, so there is no customer left to calm and no way back to start.
    if (State() == ObstacleNPCState::WalkToSpawn) return;
    if (Sender().HasVictim()) {
        const Ref<CustomerScript>& victim = Sender().Victim();
        victim->SetCustomerAnnoyed(false);
        victim->SetTrouble(CustomerTrouble::None);
        // Only a customer who is still annoyed goes back to the PC; one who has moved on to
        // another state meanwhile keeps it.
        if (victim->State() == CustomerState::Annoyed) victim->SetCustomerState(CustomerState::OnPC);
    }
    BackToSpawn(true);
}
void NPCBocilKematian::OnZeroHP() { OnPunch(); }
