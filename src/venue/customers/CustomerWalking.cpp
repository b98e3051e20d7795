// How a customer gets about, and out of where it is stuck.
#include "characters/NPCAnimatorControllerScript.h"
#include "characters/Walker.h"
#include "engine/navigation/Navigation.h"
#include "venue/LanoraManager.h"
#include "venue/PcOpScript.h"
#include "venue/customers/CustomerScript.h"
#include "venue/customers/CustomerSpawnerScript.h"

void CustomerScript::GoTo(Vec3 to, CustomerState state, bool isRunning, bool isRandomAnim, int notRandomAnimType) {
    fsm.ChangeState(state);  // first: leaving the old one has motions of its own
    walker->GoTo(to, isRunning);
    isRunning ? anim->PlayRunning(isRandomAnim, notRandomAnimType) : anim->PlayWalking(isRandomAnim, notRandomAnimType);
}

/// Where the others who pay leave the most room.
Vec3 CustomerScript::FreeSpotToPay() const {
    constexpr int kTries = 12;
    Vec3 best{0};
    float mostRoom = -1;
    for (int i = 0; i < kTries; ++i) {
        Vec3 spot = LanoraManager::Instance()->pcOP->GetRandomCustBayarPos();
        float room = 100;
        for (const Ref<CustomerScript>& other : CustomerSpawnerScript::Instance()->currentlySpawnedCustomers) {
            bool isThere = other && (other->State() == CustomerState::WalkToTempatBayar || other->State() == CustomerState::NungguBayar);
            if (isThere) room = std::min(room, Distance(other->walker->Target(), spot));
        }
        if (room <= mostRoom) continue;
        best = spot;
        mostRoom = room;
    }
    return best;
}

void CustomerScript::GoToPay() {
    walker->SetAvoidance(false);  // those who queue to pay don't push each other
    GoTo(FreeSpotToPay(), CustomerState::WalkToTempatBayar);
    LanoraManager::Instance()->OnCustomerGoesToPay(this);
}

void CustomerScript::StopMoving(bool isSitting, bool isRandomIdleAnim, int notRandomAnimType) {
    walker->Stop();
    if (isSitting) {
        anim->PlayIdleSitting(isRandomIdleAnim, float(notRandomAnimType));
    } else {
        anim->PlayIdleStanding(isRandomIdleAnim, notRandomAnimType);
    }
}

void CustomerScript::GiveUpBeingStuck() {
    if (State() == CustomerState::WalkToPC) return BikinExit(-1, false, false, 0);
    if (State() == CustomerState::WalkToDespawn) return Despawn();
    walker->SkipWay();
}
