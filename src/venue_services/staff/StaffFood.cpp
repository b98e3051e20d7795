/*
 * Serves one food order at a time: finds a customer whose dishes some working machine can make,
 * visits the machines one after another, then carries the result to the customer. custToServe,
 * foodMachineTargetList, machine and heldFoodItems together describe the order in hand.
 * CustLeaveQueueListener is the common way out: it clears the order, heads home and looks for the
 * next customer. It runs as the customer's event as well as from the states here.
 */
#include "venue_services/staff/StaffFood.h"

#include <algorithm>

#include "characters/NPCAnimatorControllerScript.h"
#include "characters/Walker.h"
#include "venue/LanoraManager.h"
#include "venue/customers/CustomerScript.h"
#include "venue_services/FoodMachineScript.h"

DESCRIBE(StaffFood) {
    FIELDS(servableFoodItems, servingDur);
}

using S = StaffFoodStateEnum;

namespace {
constexpr int kCook = 0, kServe = 1;  // variants of the animation of working
}

void StaffFood::InitFSM() {
    _fsm.Initialize({
        {S::Idle,
         {nullptr,
          [this] {
              SpendIdleTime();
              CheckAndStartServeCustomer();  // an order that he can't cook now must not hide the next one
          }}},
        {S::WalkToFoodMachine,
         {nullptr,
          [this] {
              SpendWorkingTime();
              if (!HasReached(kDistToSpot)) return;
              StopMoving(false);
              walker->SnapTo(machine->staffInteractPos);
              _fsm.ChangeState(S::Cooking);
          }}},
        {S::Cooking,
         {[this] { _anim->SetInteracting(true, false, kCook); },
          [this] {
              SpendWorkingTime();
              // Asked whenever the machine isn't busy: it starts another dish here, or sends the
              // cook to the next machine or to the customer.
              if (!machine || !machine->IsInteracting()) CheckAndInteractWithFoodMachine();
          },
          nullptr, [this] { _anim->SetInteracting(false); }}},
        {S::WalkToServe, {nullptr, [this] { WalkToServeUpdate(); }}},
        {S::Serving,
         {[this] { _anim->SetInteracting(true, false, kServe); }, [this] { ServingUpdate(); }, nullptr,
          [this] { _anim->SetInteracting(false); }}},
        {S::WalkToIdle,
         {nullptr,
          [this] {
              SpendWorkingTime();
              ReturnToPost();
          }}},
        {S::IdleInactive, {}},
    });
}

// --- an order

void StaffFood::CheckAndStartServeCustomer() {
    // A new order would overwrite the one in hand, so it is taken only when idle or on the way
    // home.
    if (staffRemainingDur <= 0 || (State() != S::Idle && State() != S::WalkToIdle)) return;
    // Goes over a copy, so changes to the manager's list don't disturb the loop.
    for (const Ref<CustomerScript>& customer : std::vector(LanoraManager::Instance()->custOrderingFoodList)) {
        if (!customer || !customer->IsOrderingFood()) continue;
        foodMachineTargetList = FoodMachinesManager::Instance()->GetStaffFoodMachineTargetList(
            customer->foodToOrder, servableFoodItems);
        // On success the cook is already walking. With no working machine for this customer, the
        // next one gets a try.
        if (!GoToNextMachine()) continue;
        custToServe = customer;
        // Paired with the Remove in CustLeaveQueueListener, where every order ends.
        customer->OnDoneOrderingFood.Add(this, &StaffFood::CustLeaveQueueListener);
        heldFoodItems.clear();
        for (const CustomerFoodOrder& line : customer->foodToOrder) {
            // Starts with 0 held of the amount ordered; lines that are no longer ordering are left
            // out.
            if (line.isOrdering) heldFoodItems.push_back({line.buildItem, 0, line.amountOrdered});
        }
        return;
    }
}

/// The first that works.
bool StaffFood::GoToNextMachine() {
    // Broken machines are passed over but stay in the list, so one repaired in the meantime can
    // still be visited for this order.
    auto next = std::find_if(foodMachineTargetList.begin(), foodMachineTargetList.end(),
                             [](const Ref<FoodMachineScript>& one) { return one && !one->IsRusak(); });
    if (next == foodMachineTargetList.end()) return false;
    machine = *next;
    SetDestinationToTarget(machine->staffInteractPos, true);
    _fsm.ChangeState(S::WalkToFoodMachine);
    return true;
}

void StaffFood::CheckAndInteractWithFoodMachine() {
    Ref<FoodMachinesManager> kitchen = FoodMachinesManager::Instance();
    // The list and the machine go through the same lookup, so that the erase below still finds the
    // machine in the list.
    for (Ref<FoodMachineScript>& one : foodMachineTargetList) one = kitchen->Present(one);
    machine = kitchen->Present(machine);
    if (machine && !machine->IsRusak() && machine->FoodStaffInteract(this, heldFoodItems)) return;
    std::erase(foodMachineTargetList, machine);
    if (GoToNextMachine()) return;
    // One dish is enough to go: with 2 of 2 and 0 of 1 held, the customer still gets the two. With
    // nothing in hand the order is dropped.
    bool hasFood = std::ranges::any_of(heldFoodItems, [](const FoodStaffHeldFood& line) { return line.amountHeld > 0; });
    if (!custToServe || !hasFood) return CustLeaveQueueListener();
    SetDestinationToTarget(custToServe->object(), true);
    _fsm.ChangeState(S::WalkToServe);
}

void StaffFood::FoodMachineDoneInteract(const Asset<BuildSystem::BuildItem>& foodItem) {
    for (FoodStaffHeldFood& line : heldFoodItems) {
        if (line.buildItem->itemID != foodItem->itemID) continue;
        ++line.amountHeld;
        return;
    }
}

void StaffFood::WalkToServeUpdate() {
    SpendWorkingTime();
    if (!custToServe) return CustLeaveQueueListener();
    if (!HasReached(DIST_TO_TARGET)) return;
    StopMoving(false);
    walker->TurnTowards(custToServe->object());
    _fsm.ChangeState(S::Serving);
}

void StaffFood::ServingUpdate() {
    SpendWorkingTime();
    if (_fsm.StateElapseTime <= servingDur) return;
    if (custToServe) custToServe->StaffServeFood(heldFoodItems);
    // Serving may complete the order and fire OnDoneOrderingFood, which has then already sent the
    // cook home or to the next customer. Without this test that new order would be dropped.
    if (State() == S::Serving) CustLeaveQueueListener();  // the order is still open: a machine was broken
}

void StaffFood::CustLeaveQueueListener() {
    if (custToServe) custToServe->OnDoneOrderingFood.Remove(this, &StaffFood::CustLeaveQueueListener);
    custToServe = nullptr;
    heldFoodItems.clear();
    foodMachineTargetList.clear();
    SetDestinationToTarget(idlePos, true);
    // Must come before the search, which refuses any state but Idle and WalkToIdle.
    _fsm.ChangeState(S::WalkToIdle);
    CheckAndStartServeCustomer();
}
