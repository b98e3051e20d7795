/*
 * Runs one guest through walking to the queue, waiting and walking back out. Spawn sets up the
 * states and must come first, as OnUpdate does nothing before. Both a served guest and one out of
 * patience go through CustomerLeave, which tells GameShopManager to move the others up. The object
 * is destroyed on reaching the spawn point.
 */
#include "venue_services/gameshop/GameShopCustomer.h"

#include "characters/NPCAnimatorControllerScript.h"
#include "characters/Walker.h"
#include "core/LevelXPManager.h"
#include "venue/customers/CustomerCanvasScript.h"

DESCRIBE(GameShopCustomer) { FIELDS(customerCanvas, patienceDuration); }

using S = GameShopCustomer::CustomerState;

void GameShopCustomer::Spawn(const Ref<Object>& from, const Ref<Object>& queueSpot) {
    walker = Get<Walker>();
    walker->onStuck.Add(walker.Get(), &Walker::SkipWay);
    anim = Get<NPCAnimatorControllerScript>();
    spawnPoint = from;
    queuePos = queueSpot;
    orderList = GameShopManager::Instance()->DecideOrder();
    auto walk = [this](const Ref<Object>& to) {
        walker->Follow(to);
        anim->PlayWalking(true, 0);
    };
    _fsm.Initialize({
        {S::Idle, {}},
        {S::WalkToDestination, {[this, walk] { walk(queuePos); }, [this] {
             if (walker->IsNear(0.75f) || walker->HasArrived()) _fsm.ChangeState(S::WaitingForOrder);
         }}},
        {S::WaitingForOrder, {[this] {
             walker->Stop();
             walker->SnapTo(queuePos);
             anim->PlayIdleStanding(true, 0);
             patienceCounter = patienceDuration;
             customerCanvas->InitGameShopOrderCanvas(orderList);
         }, [this] { Wait(); }}},
        {S::WalkToSpawn, {[this, walk] { walk(spawnPoint); }, [this] {
             if (walker->IsNear(1.5f) || walker->HasArrived()) object()->Destroy();
         }}},
    });
    _fsm.ChangeState(S::WalkToDestination);
}

void GameShopCustomer::OnUpdate() {
    if (_fsm.StateInitialized) _fsm.Update();
}

void GameShopCustomer::SetQueuePos(const Ref<Object>& spot) {
    if (spot == queuePos) return;
    queuePos = spot;
    // A waiting guest is put on the new spot directly, while one still on the way is only sent
    // elsewhere.
    IsQueing() ? walker->SnapTo(spot) : walker->Follow(spot);
}

void GameShopCustomer::Wait() {
    // Drawn before the time is taken off, so the bar starts full; 45 of 90 seconds show as 0.5.
    customerCanvas->SetPatienceTimerFill(patienceCounter / patienceDuration);
    patienceCounter -= Time::Delta();
    if (patienceCounter <= 0) CustomerLeave(true, true);
}

void GameShopCustomer::CustomerLeave(bool isAngry, bool useCanvas) {
    // A guest already leaving is not paid or counted twice, for instance when the venue closes
    // just after they were served.
    if (_fsm.currentstate == S::WalkToSpawn) return;
    customerCanvas->HideAllPanel(0);
    if (useCanvas) ShowResult(isAngry);
    _fsm.ChangeState(S::WalkToSpawn);
    GameShopManager::Instance()->LeaveQueue(Ref<GameShopCustomer>(this));
}

void GameShopCustomer::ShowResult(bool isAngry) {
    // Angry guests bring no XP and get no payment panel.
    if (isAngry) return customerCanvas->ActivateAngry();
    float xp = LevelXPManager::Instance()->AddXP(GameShopManager::CUSTOMERSERVEDXP);
    customerCanvas->ActivateBayarPanel(GameShopManager::Instance()->CalculateProfit(orderList), xp, MoneyType::Lp, false, false);
    customerCanvas->HideAllPanel(4);
}
