/*
 * Sends a courier on foot to a delivery point and back. CourierCaller watches the delivery list,
 * copies the template and calls Spawned on the copy, which sets up the walker and the two states
 * that OnUpdate then drives. The courier never touches the list, so removing him early changes no
 * order.
 */
#include "venue_services/SilambatDeliveryNpcScript.h"

#include <algorithm>

#include "characters/NPCAnimatorControllerScript.h"
#include "characters/Walker.h"
#include "venue_services/OnlineDeliveryManager.h"

DESCRIBE(SilambatDeliveryNpcScript) { FIELDS(boxModel); }
DESCRIBE(CourierCaller) { FIELDS(courier, comesFrom, deliveryPoint, walkDuration); }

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
    // Both legs are tested before he sets out, since he has to walk back to the spawn point to be
    // removed.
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
    // The first time he is stuck he turns back; stuck again on the way home, he is destroyed on
    // the spot.
    _fsm.currentstate == S::WalkToDeliveryPoint ? WalkTo(despawnPoint, S::WalkToDespawn) : Despawn();
}

void SilambatDeliveryNpcScript::OnUpdate() {
    if (_fsm.StateInitialized) _fsm.Update();
}

void SilambatDeliveryNpcScript::Despawn() { object()->Destroy(); }

void CourierCaller::OnUpdate() {
    if (onTheWay || !OnlineDeliveryManager::HasInstance()) return;
    std::vector<int64_t> isDue;
    bool isNew = false;
    for (const ItemOnDeliveryContainer& entry : OnlineDeliveryManager::Instance()->DeliveryList()) {
        // An entry is due once its remaining time is down to the walk: with 30 seconds of walk and
        // 120 of delivery, from timer 90 on. One of 20 seconds in all is skipped throughout.
        if (entry.isReady || entry.deliveryDuration < walkDuration || entry.deliveryDuration - entry.timer > walkDuration) continue;
        isDue.push_back(entry.id);
        isNew |= std::ranges::find(brought, entry.id) == brought.end();
    }
    // Ids drop out once their entry is ready or gone. The list is kept even if the courier finds
    // no way and leaves at once, so the same entry does not call another one every frame.
    brought = std::move(isDue);  // one courier carries them all
    if (!isNew) return;
    onTheWay = TheWorld().Copy(courier, comesFrom->Position(), comesFrom->Rotation(), Ref<Object>(object()));
    onTheWay->Get<SilambatDeliveryNpcScript>()->Spawned(comesFrom, deliveryPoint);
}
