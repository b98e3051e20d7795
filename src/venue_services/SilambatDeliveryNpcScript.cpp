#include "venue_services/SilambatDeliveryNpcScript.h"

#include "characters/NPCAnimatorControllerScript.h"
#include "characters/Walker.h"
#include "core/GameManager.h"
#include "venue_services/OnlineDeliveryManager.h"

DESCRIBE(SilambatDeliveryNpcScript) { FIELDS(boxModel); }
DESCRIBE(CourierCaller) { FIELDS(courier, comesFrom, deliveryPoint); }

using S = SilambatDeliveryNPCState;

void SilambatDeliveryNpcScript::Spawned(const Ref<Object>& spawnPoint, const Ref<Object>& deliveryPoint) {
    constexpr float kArrival = 0.75f;  // metres
    walker = Get<Walker>();
    despawnPoint = spawnPoint;
    _fsm.Initialize({{S::WalkToDeliveryPoint, {nullptr, [this] {
                                                   if (!walker->IsNear(kArrival) && !walker->HasArrived()) return;
                                                   if (boxModel) boxModel->SetActive(false);
                                                   WalkTo(despawnPoint, S::WalkToDespawn);
                                               }}},
                     {S::WalkToDespawn, {nullptr, [this] { if (walker->IsNear(kArrival)) Despawn(); }}}});
    bool canGo = walker->CanWalk(spawnPoint->Position(), deliveryPoint->Position()) &&
                 walker->CanWalk(deliveryPoint->Position(), spawnPoint->Position());
    if (!canGo) return Despawn();
    walker->onStuck.Add(this, &SilambatDeliveryNpcScript::GiveUp);
    if (boxModel) boxModel->SetActive(true);
    WalkTo(deliveryPoint, S::WalkToDeliveryPoint);
}

void SilambatDeliveryNpcScript::WalkTo(const Ref<Object>& place, S state) {
    walker->Follow(place);
    Get<NPCAnimatorControllerScript>()->PlayWalking(true, 0);
    _fsm.ChangeState(state);
}

/// Something bars the way for good: he turns round, and from there he is simply gone.
void SilambatDeliveryNpcScript::GiveUp() {
    _fsm.currentstate == S::WalkToDeliveryPoint ? WalkTo(despawnPoint, S::WalkToDespawn) : Despawn();
}

void SilambatDeliveryNpcScript::OnUpdate() {
    if (_fsm.StateInitialized) _fsm.Update();
}

void SilambatDeliveryNpcScript::Despawn() { object()->Destroy(); }

void CourierCaller::OnStarted() {
    GameManager::WaitUntilInitialize(this, [this] {
        if (OnlineDeliveryManager::HasInstance()) ready = OnlineDeliveryManager::Instance()->ItemReadyToPickup();
        isWatching = true;
    });
}

void CourierCaller::OnUpdate() {
    if (!isWatching || !OnlineDeliveryManager::HasInstance()) return;
    int now = OnlineDeliveryManager::Instance()->ItemReadyToPickup();
    if (now > std::exchange(ready, now) && !onTheWay) {
        onTheWay = TheWorld().Copy(courier, comesFrom->Position(), comesFrom->Rotation(), Ref<Object>(object()));
        onTheWay->Get<SilambatDeliveryNpcScript>()->Spawned(comesFrom, deliveryPoint);
    }
}
