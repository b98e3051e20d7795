/*
 * Counts accepted billings until the ghost may come, then sends it to a PC in use to scare away
 * whoever plays there. The table is chosen at the start, but its customer is looked up again at
 * each later step, so the victim is whoever sits there when the ghost acts.
 */
#include "events/obstacles/EventObstacleKuntilanak.h"

#include "events/EventManager.h"
#include "events/obstacles/NPCGhost.h"
#include "venue/LanoraManager.h"
#include "venue/customers/CustomerScript.h"
#include "venue/stations/LanoraTableScript.h"
#include "venue/stations/PCPartEnums.h"
#include "venue_services/RatingManager.h"

DESCRIBE(EventObstacleKuntilanak) {
    FIELDS(requiredServedCustomer, withoutVictim);
}

void EventObstacleKuntilanak::OnStarted() {
    LanoraManager::Instance()->OnBillingAccepted.Add(this, &EventObstacleKuntilanak::AddCustomerCount);
}

void EventObstacleKuntilanak::AddCustomerCount(Ref<CustomerScript>) {
    ++_customerServedCount;
    if (CanExecuteEvent()) EventManager::Instance()->TryToExecuteEvent(Ref<EventBaseClass>(this));
}

void EventObstacleKuntilanak::InitializeEvent() {
    constexpr int kNormalTheme = int(PCPartThemeEnum::Normal);
    // Set back before the early return below, so a run that finds nobody also uses up the count.
    _customerServedCount = 0;
    targetTable = LanoraManager::Instance()->GetUsedPCTable(kNormalTheme, true);
    if (!targetTable && !IsAwaited()) return EventCleared();
    // Must be set before the base call, which sends the ghost there.
    Destination = targetTable ? Ref<Object>(targetTable->object()) : withoutVictim;
    EventObstacleGhost::InitializeEvent();
}

/// The customer may have left, or somebody took the station away. Whom a quest awaits comes all the same.
bool EventObstacleKuntilanak::HasReason() const {
    return IsAwaited() ? bool(Destination) : targetTable && targetTable->Customer();
}

void EventObstacleKuntilanak::ActionDone(NPCGhost& ghost) {
    constexpr int kScaredRun = 1;
    // Looked up before the ghost vanishes. It vanishes in any case, also when the seat is empty by
    // now.
    Ref<CustomerScript> victim = targetTable ? targetTable->Customer() : nullptr;
    ghost.Vanish();
    if (!victim) return;
    victim->SetCustomerScared();
    victim->BikinExit(RatingManager::Instance()->xpReductionCustomerDitakutinHantu, true, false, kScaredRun);
}
