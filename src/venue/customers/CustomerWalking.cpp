// How a customer gets about, and out of where it is stuck.
#include "characters/NPCAnimatorControllerScript.h"
#include "engine/Random.h"
#include "engine/navigation/NavAgent.h"
#include "venue/LanoraManager.h"
#include "venue/PcOpScript.h"
#include "venue/customers/CustomerScript.h"
#include "venue/customers/CustomerSpawnerScript.h"

namespace {
constexpr float kStuckInterval = 2;    // seconds between two looks
constexpr float kStuckMove = 0.2f;     // metres that it must have come
constexpr int kStuckTries = 2;         // new paths before something else is done
}  // namespace

bool CustomerScript::SetNavPath(Vec3 to, const NavPath& path) {
    target = to;
    agent->SetEnabled(true);
    if (!agent->SetPath(path)) return false;
    anim->PlayWalking(true, 0);
    agent->speed = walkSpeed;
    return true;
}

void CustomerScript::SetDestinationToTarget(Vec3 to, bool isRunning, bool isRandomAnim, int notRandomAnimType) {
    target = to;
    agent->SetEnabled(true);
    destinationRoutine.Stop();
    destinationRoutine = StartRoutine(KeepDestination());
    agent->speed = isRunning ? runSpeed : walkSpeed;
    isRunning ? anim->PlayRunning(isRandomAnim, notRandomAnimType) : anim->PlayWalking(isRandomAnim, notRandomAnimType);
}

/// The ground may change under way: stations come and go.
Routine CustomerScript::KeepDestination() {
    for (;;) {
        if (agent->IsEnabled() && agent->IsOnGround()) agent->SetDestination(target);
        co_await Seconds(continousSetDestinationDelay);
    }
}

bool CustomerScript::CanWalk(Vec3 from, Vec3 to) const {
    return Navigation::FindPath(from, to, agent->areas).IsComplete();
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
            if (isThere) room = std::min(room, Distance(other->target, spot));
        }
        if (room <= mostRoom) continue;
        best = spot;
        mostRoom = room;
    }
    return best;
}

void CustomerScript::GoToPay() {
    SetDestinationToTarget(FreeSpotToPay(), false, false, 0);
    SetAvoidance(false);
    fsm.ChangeState(CustomerState::WalkToTempatBayar);
    LanoraManager::Instance()->OnCustomerGoesToPay(this);
}

void CustomerScript::StopMoving(bool isSitting, bool isRandomIdleAnim, int notRandomAnimType) {
    destinationRoutine.Stop();
    agent->SetEnabled(false);
    if (isSitting) {
        anim->PlayIdleSitting(isRandomIdleAnim, float(notRandomAnimType));
    } else {
        anim->PlayIdleStanding(isRandomIdleAnim, notRandomAnimType);
    }
}

void CustomerScript::TeleportToPos(const Ref<Object>& spot) {
    if (!agent->IsEnabled() || !agent->Warp(spot->Position())) object()->SetPosition(spot->Position());
    object()->SetRotation(spot->Rotation());
}

/// Those who queue to pay don't push each other.
void CustomerScript::SetAvoidance(bool on) {
    agent->priority = on ? Random::Range(0, 99) : 99;
    agent->avoidance = on ? NavAvoidance::High : NavAvoidance::None;
}

void CustomerScript::StuckWatchdog() {
    CustomerState state = State();
    bool isWalking = state == CustomerState::WalkToPC || state == CustomerState::WalkToTempatBayar ||
                     state == CustomerState::WalkToDespawn || state == CustomerState::WalkToToilet;
    Vec3 here = object()->Position();
    if (!isWalking || !agent->IsEnabled()) {
        stuckTimer = 0;
        stuckCount = 0;
        stuckLastPos = here;
        return;
    }
    stuckTimer += Time::Delta();
    if (stuckTimer < kStuckInterval) return;
    stuckTimer = 0;
    bool hasMoved = Distance(here, stuckLastPos) > kStuckMove;
    stuckLastPos = here;
    if (hasMoved && agent->IsOnGround()) {
        stuckCount = 0;
        return;
    }
    if (!agent->IsOnGround()) {
        if (auto ground = Navigation::Sample(here, 2, agent->areas)) agent->Warp(*ground);
    }
    if (++stuckCount > kStuckTries) {
        stuckCount = 0;
        GiveUpBeingStuck();
    } else if (agent->IsOnGround()) {
        agent->ResetPath();
        agent->SetDestination(target);
    }
}

void CustomerScript::GiveUpBeingStuck() {
    if (State() == CustomerState::WalkToPC) return BikinExit(-1, false, false, 0);
    if (State() == CustomerState::WalkToDespawn) return Despawn();
    std::optional<Vec3> ground = Navigation::Sample(target, 0.5f, agent->areas);
    if (agent->IsOnGround() && ground && agent->Warp(*ground)) return;
    agent->SetEnabled(false);
    object()->SetPosition(target);
}
