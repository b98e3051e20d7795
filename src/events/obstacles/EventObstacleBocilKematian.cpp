/*
 * Counts accepted billings in two steps: first until the event may run, then, while it is active,
 * until a kid is sent to the customer whose billing was just accepted. The spawn moves
 * annoyPosition to a free spot near that customer and gives it to the kid as its destination. A
 * pestered customer restored from a save must be known before InitializeEvent, which then sends
 * the kid at once.
 */
#include "events/obstacles/EventObstacleBocilKematian.h"

#include "core/CoreExtension.h"
#include "core/SavedFields.h"
#include "engine/physics/Physics.h"
#include "events/EventManager.h"
#include "events/obstacles/NPCBocilKematian.h"
#include "venue/LanoraManager.h"
#include "venue/customers/CustomerScript.h"
#include "venue/stations/LanoraTableScript.h"
#include "venue/stations/PCPartEnums.h"

DESCRIBE(EventObstacleBocilKematian) {
    FIELDS(npcSpawnPos, annoyPosition, requiredServedCustomer, requiredServedToSpawnBocil);
}

float EventObstacleBocilKematian::ChanceReduction() const {
    return LanoraManager::Instance()->bocilKematianSpawnChanceReduction;
}

void EventObstacleBocilKematian::OnStarted() {
    LanoraManager::Instance()->OnBillingAccepted.Add(this, &EventObstacleBocilKematian::BillingAccepted);
    LanoraManager::Instance()->OnCustomerRestored.Add(this, [this](Ref<CustomerScript> customer) {
        if (customer->IsKidTarget()) targetCustomer = customer;
    });
}

void EventObstacleBocilKematian::BillingAccepted(Ref<CustomerScript> customer) {
    if (!EventManager::Instance()->GetActiveEvent(eventID)) {
        ++_customerServedCount;
        if (CanExecuteEvent()) EventManager::Instance()->TryToExecuteEvent(Ref<EventBaseClass>(this));
        return;
    }
    // The count goes up only when the first two tests let it, so billings during a visit, or while
    // the manager isn't free for this event, are lost. SpawnNPCBocil alone sets it back to zero:
    // if the customer turns out unsuitable below, the next billing tries again.
    if (eventStart || !EventManager::Instance()->IsFreeFor(this) || ++_customerServedToSpawnBocilCount < requiredServedToSpawnBocil) return;
    const Ref<LanoraTableScript>& station = customer->targetedSetup;
    if (station->Kind() != StationKind::PC || station->GetCustTypeToSpawn() != PCPartThemeEnum::Normal) return;
    // The hacker event passes over kid targets in the same way, so neither takes the other's
    // customer at a billing.
    if (customer->IsHackerTarget()) return;
    customer->SetTrouble(CustomerTrouble::Kid);
    // Must be set before the spawn, which reads the customer's position through it.
    targetCustomer = customer;
    SpawnNPCBocil();
}

void EventObstacleBocilKematian::InitializeEvent() {
    EventBaseClass::InitializeEvent();
    _customerServedCount = 0;
    if (HasVictim()) SpawnNPCBocil();
}

void EventObstacleBocilKematian::SpawnNPCBocil() {
    _customerServedToSpawnBocilCount = 0;
    annoyPosition->SetPosition(GetNPCAnnoyingPosition());
    spawnedNPC = BaseObstacleNPC::Spawn(*this, CoreExtension::GetRandomItem(npcSpawnPos), annoyPosition).As<NPCBocilKematian>();
}

/// Behind the customer, else at one side; nearer where the hall is full.
Vec3 EventObstacleBocilKematian::GetNPCAnnoyingPosition() const {
    constexpr float kAway = 1.5f, kNearer = 1.1f, kBody = 0.2f, kWaist = 0.5f;  // metres
    const Object& victim = *targetCustomer->object();
    // Tries behind, right and left at 1.5 m, then the same three at 1.1 m. The line finds a wall
    // between customer and spot, the sphere anything that stands on the spot. With a wall 1.3 m
    // behind and the right side free, the right at 1.5 m wins before the nearer spot behind is
    // looked at.
    for (float away : {kAway, kNearer}) {
        for (Vec3 way : {-victim.Forward(), victim.Right(), -victim.Right()}) {
            Vec3 spot = victim.Position() + way * away;
            if (Physics::CastLine(victim.Position() + kUp * kWaist, spot + kUp * kWaist, {layer::kDefault})) continue;
            if (Physics::OverlapSphere(spot + kUp * kWaist, kBody, {layer::kDefault, layer::kPickable}).empty()) return spot;
        }
    }
    // All six were taken: the kid still needs a place, so it gets the left side at 1.1 m
    // regardless.
    return victim.Position() - victim.Right() * kNearer;
}

bool EventObstacleBocilKematian::HasVictim() const {
    // The station has to name the customer too; a customer's own link to it isn't enough.
    return targetCustomer && targetCustomer->targetedSetup && targetCustomer->targetedSetup->Customer() == targetCustomer;
}

void EventObstacleBocilKematian::SendNPCBackToSpawnRunning() {
    if (spawnedNPC) spawnedNPC->Punched(false);
}

void EventObstacleBocilKematian::EventComplete() {
    EventBaseClass::EventComplete();
    targetCustomer = nullptr;
    ReportEnd();
}

std::string EventObstacleBocilKematian::SaveEventPropertyData() const {
    return fmt::format("{}|{}|{}", EventBaseClass::SaveEventPropertyData(), requiredServedCustomer, requiredServedToSpawnBocil);
}

/// It ran, so enough customers had been served.
void EventObstacleBocilKematian::LoadEventPropertyData(const std::string& data) {
    EventBaseClass::LoadEventPropertyData(data);
    if (SavedFields(data).size() < 6) return;
    _customerServedCount = requiredServedCustomer;
    // Already full, so the first billing that gets past the tests brings the kid: with the default
    // of 1 the count becomes 2, which isn't below 1.
    _customerServedToSpawnBocilCount = requiredServedToSpawnBocil;
}
