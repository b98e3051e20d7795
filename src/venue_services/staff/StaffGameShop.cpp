/*
 * Serves the game shop's queue one guest at a time: walks to the shelf of the first open order
 * line, takes the product, repeats until no line is open, then returns to the post to hand over
 * and collect the money. Progress is kept in the guest's own order through isTaken, so Line gives
 * the next thing to fetch. An empty shelf parks the clerk beside it until there is enough.
 * OnUpdate drops a guest who left before the states run, because they use _servedCustomer without
 * testing it.
 */
#include "venue_services/staff/StaffGameShop.h"

#include <algorithm>

#include "characters/NPCAnimatorControllerScript.h"
#include "characters/Walker.h"
#include "core/GameManager.h"
#include "core/sound/AudioManager.h"
#include "venue/LanoraManager.h"
#include "venue_services/gameshop/GameShopCustomer.h"

DESCRIBE(StaffGameShop) { FIELDS(servingDuration); }

using S = StaffGameShopState;

void StaffGameShop::InitFSM() {
    auto work = [this] { _anim->SetInteracting(true, false, 1); };
    auto rest = [this] { _anim->SetInteracting(false); };
    _fsm.Initialize({
        {S::Idle,
         {nullptr,
          [this] {
              // Only checks for the end, as OnUpdate counts the time. Running out during an order
              // therefore shows after the guest is dealt with.
              if (LanoraManager::Instance()->IsLanoraOpen() && staffRemainingDur <= 0) return SitDownUnpaid();
              LookForWork();
          }}},
        {S::WalkToShelf,
         {nullptr,
          [this] {
              if (!HasReached(kDistToSpot)) return;
              StopMoving(false);
              walker->SnapTo(_targetShelf->staffPos);
              if (TakeFromShelf()) return;
              StepAside();
              _fsm.ChangeState(S::IdleWaitingRestock);
          }}},
        {S::TakingProduct,
         {work,
          [this] {
              if (_fsm.StateElapseTime < servingDuration) return;
              NextLine();
          },
          nullptr, rest}},
        {S::WalkToServe,
         {[this] { SetDestinationToTarget(idlePos, false); },
          [this] {
              if (!HasReached(kDistToSpot)) return;
              StopMoving(false);
              walker->SnapTo(idlePos);
              // The guest may have left during the walk; then there is nobody to charge.
              _fsm.ChangeState(_servedCustomer ? S::Serving : S::Idle);
          }}},
        {S::Serving,
         {work,
          [this] {
              if (_fsm.StateElapseTime >= servingDuration) CustomerServed();
          },
          nullptr, rest}},
        {S::IdleWaitingRestock,
         {nullptr,
          [this] {
              // Tried again in every frame; once it succeeds, the clerk steps back in front of the
              // shelf.
              if (TakeFromShelf()) walker->SnapTo(_targetShelf->staffPos);
          },
          nullptr, [] { GameShopManager::Instance()->CheckForShelfStock(); }}},
        {S::IdleInactive, {}},
    });
}

void StaffGameShop::OnUpdate() {
    // Who leaves the queue is served no more; what was fetched for them stays fetched.
    bool isServing = State() != S::Idle && State() != S::IdleInactive && State() != S::WalkToServe;
    // WalkToServe is left out of isServing, or its entry would start the walk anew in each frame.
    if (_fsm.StateInitialized && (!_servedCustomer || !_servedCustomer->IsQueing())) {
        _servedCustomer = nullptr;
        if (isServing) _fsm.ChangeState(S::WalkToServe);
    }
    StaffWithStates::OnUpdate();
    // Counted here for every state, so the states must not spend time themselves.
    if (LanoraManager::HasInstance() && LanoraManager::Instance()->IsLanoraOpen()) SpendWorkingTime();
}

void StaffGameShop::LookForWork() {
    if (staffRemainingDur <= 0 || _servedCustomer || !GameShopManager::HasInstance()) return;
    const auto& queue = GameShopManager::Instance()->CustomerQueue();
    auto first = std::ranges::find_if(queue, [](const auto& guest) { return guest->IsQueing(); });
    if (first == queue.end()) return;
    _servedCustomer = *first;
    NextLine();
}

// The first line not taken yet, or null when the order is complete. It points into the guest's
// orderList.
CustomerGameShopOrder* StaffGameShop::Line() {
    auto& lines = _servedCustomer->orderList;
    auto open = std::ranges::find(lines, false, &CustomerGameShopOrder::isTaken);
    return open == lines.end() ? nullptr : &*open;
}

void StaffGameShop::NextLine() {
    const CustomerGameShopOrder* line = Line();
    if (!line) return _fsm.ChangeState(S::WalkToServe);
    _targetShelf = GameShopManager::Instance()->GetShelf(line->producType);
    SetDestinationToTarget(_targetShelf->staffPos, false);
    _fsm.ChangeState(S::WalkToShelf);
}

bool StaffGameShop::TakeFromShelf() {
    // Needs a guest with an open line. When the shelf has too little, nothing changes and the same
    // line is tried again.
    if (!_targetShelf->GetProduct(Line()->orderAmount)) return false;
    Line()->isTaken = true;
    _fsm.ChangeState(S::TakingProduct);
    return true;
}

/// The player has to get at the shelf to fill it.
void StaffGameShop::StepAside() {
    constexpr float kStep = 0.95f;  // metres: between two shelves
    const Object& place = *_targetShelf->staffPos;
    // The sign of the dot product tells on which side the post lies, and the clerk steps to that
    // side.
    Vec3 side = place.Right() * (glm::dot(place.Right(), idlePos->Position() - place.Position()) < 0 ? -kStep : kStep);
    walker->SnapTo(place.Position() + side, place.EulerAngles());
}

void StaffGameShop::CustomerServed() {
    GameManager::Instance()->AddCurrency(MoneyType::Lp, GameShopManager::Instance()->CalculateProfit(_servedCustomer->orderList), false);
    AudioManager::Instance()->PlaySFXAtPoint("Receive Money", object()->Position());
    // The profit is worked out above while the guest is still held. The field is emptied before
    // CustomerLeave runs, so the clerk already counts as free.
    std::exchange(_servedCustomer, nullptr)->CustomerLeave(false, true);
    _fsm.ChangeState(S::Idle);
}
