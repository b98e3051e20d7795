/*
 * Leads one suspected customer through the stages Delay and Hacking, with a single timer that is
 * set anew for each. A billing accepted while the event is active names the suspect, and a draw
 * decides whether anything comes of it. OnUpdate moves the stages on; a caught, finished or
 * leaving customer or a power cut breaks them off. The endings here all go through EventCleared,
 * which empties stage, suspect and PC.
 */
#include "events/obstacles/EventObstacleHackerman.h"

#include "core/language/LanguageLibraryManager.h"
#include "engine/Random.h"
#include "engine/audio/AudioSource.h"
#include "events/EventManager.h"
#include "events/obstacles/EventObstacleMatiListrik.h"
#include "ui/PopupTextManager.h"
#include "venue/LanoraManager.h"
#include "venue/customers/CustomerScript.h"
#include "venue/stations/PCParts.h"
#include "venue/stations/Stations.h"

DESCRIBE(EventObstacleHackerman) { FIELDS(triggerChances, triggerDelay, hackingDuration, hackingAudio); }

float EventObstacleHackerman::ChanceReduction() const { return LanoraManager::Instance()->hackerSpawnChanceReduction; }

void EventObstacleHackerman::OnStarted() {
    EventAfterCustomers::OnStarted();
    Ref<LanoraManager> venue = LanoraManager::Instance();
    venue->OnCustomerRestored.Add(this, [this](Ref<CustomerScript> customer) {
        if (customer->IsHackerTarget()) targetCustomer = customer;
    });
    // Shared by three events that concern any customer, hence the comparison. During the delay it
    // merely clears the event, as there is no hacking to undo.
    auto end = [this](Ref<CustomerScript> customer) {
        if (customer == targetCustomer) HackingInterupted();
    };
    venue->OnHackerCaught.Add(this, end);
    venue->OnCustomerDone.Add(this, end);
    venue->OnCustomerLeaves.Add(this, end);
    if (auto powerCut = EventManager::Find<EventObstacleMatiListrik>()) {
        // A suspect still in the delay is left alone by a power cut.
        powerCut->onBlackOut.Add(this, [this] { if (IsHacking()) HackingInterupted(); });
    }
}

void EventObstacleHackerman::InitializeEvent() {
    EventAfterCustomers::InitializeEvent();
    // Hands over a copy, because the callee takes a reference while it assigns targetCustomer and
    // may empty it through EventCleared. The draw is made again for a restored suspect.
    if (targetCustomer) SetTargetCustomer(Ref<CustomerScript>(targetCustomer));
}

void EventObstacleHackerman::BillingAccepted(Ref<CustomerScript> customer) {
    // Billings count only while the event isn't active; after that each one may name a suspect
    // instead.
    if (!EventManager::Instance()->GetActiveEvent(eventID)) return EventAfterCustomers::BillingAccepted(customer);
    if (!eventStart && customer->canBeHackerman && !customer->IsKidTarget()) SetTargetCustomer(customer);
}

/// Also while another one is suspected: the last counts.
void EventObstacleHackerman::SetTargetCustomer(const Ref<CustomerScript>& customer) {
    if (targetCustomer && targetCustomer != customer) targetCustomer->SetTrouble(CustomerTrouble::None);
    targetCustomer = customer;
    targetCustomer->SetTrouble(CustomerTrouble::Hacker);
    // With 70, a draw of 85 clears the event and one of 40 goes on. The trouble set just above is
    // taken back by EventCleared.
    if (Random::Range(0.f, 100.f) > triggerChances) return EventCleared();
    stage = Stage::Delay;
    _timer = triggerDelay;
}

Ref<PCTableScript> EventObstacleHackerman::Station() const {
    if (!targetCustomer || !targetCustomer->targetedSetup) return nullptr;
    Ref<PCTableScript> pc = targetCustomer->targetedSetup.As<PCTableScript>();
    // The PC has to name the customer too and be in use, so one who has left it no longer counts.
    return pc && pc->Customer() == targetCustomer && pc->State() == PCState::InUse ? pc : nullptr;
}

void EventObstacleHackerman::OnUpdate() {
    if (stage == Stage::None) return;
    // Comes before the test for the absent player, so a lost PC ends the hacking even then; only
    // the timer stands still.
    if (IsHacking() && (!targetPC || Station() != targetPC)) return HackingInterupted();
    if (EventManager::IsPlayerAway()) return;
    _timer -= Time::Delta();
    // A delay that has run out waits here, at or below zero, until the manager is free for this
    // event. Hacking that has run out doesn't wait.
    if (_timer > 0 || (!IsHacking() && !EventManager::Instance()->IsFreeFor(this))) return;
    IsHacking() ? FinishHacking() : StartHacking();
}

void EventObstacleHackerman::StartHacking() {
    targetPC = Station();
    // Much can change during the delay: the suspect must still play, at a PC of the normal theme.
    if (!targetPC || targetPC->GetCustTypeToSpawn() != PCPartThemeEnum::Normal || targetCustomer->State() != CustomerState::OnPC) {
        return EventCleared();
    }
    eventStart = true;
    stage = Stage::Hacking;
    _timer = hackingDuration;
    if (hackingAudio) {
        hackingAudio->object()->SetPosition(targetCustomer->object()->Position());
        hackingAudio->Play();
    }
    PopupTextManager::Instance()->topPopup->AddNotify("popup-hackerman");
    targetCustomer->SetCustomerState(CustomerState::HackingPC);
    targetCustomer->PlayHackingAnim(true);
    targetPC->SetMonitorHacked();
}

void EventObstacleHackerman::FinishHacking() {
    constexpr float kAsOwed = -1;
    // Hacker and tower are kept in locals, since EventCleared empties the members they come from.
    Ref<CustomerScript> hacker = targetCustomer;
    Ref<PCPartTowerScript> tower = targetPC->GetTowerBeingUsed();
    // Cleared before the hacker runs: should that raise OnCustomerLeaves, the handler finds no
    // suspect and doesn't clear a second time.
    EventCleared();
    hacker->Kabur(kAsOwed, kAsOwed);
    if (!tower) return;
    tower->SetRusak();
    TellLoss("popup-broken", LanguageLibraryManager::GetText("part-PcTower"));
}

void EventObstacleHackerman::HackingInterupted() {
    if (IsHacking()) {
        if (targetPC && targetPC->State() == PCState::InUse) targetPC->ReturnMonitorHackedToNormal();
        // Only who still sits there hacking goes back to playing; a customer already in another
        // state keeps it.
        if (targetCustomer && targetCustomer->State() == CustomerState::HackingPC && Station()) {
            targetCustomer->SetCustomerState(CustomerState::OnPC);
            targetCustomer->PlayHackingAnim(false);
        }
    }
    EventCleared();
}

void EventObstacleHackerman::EventCleared() {
    EventAfterCustomers::EventCleared();
    stage = Stage::None;
    if (hackingAudio) hackingAudio->Stop();
    // Tested first, so that a trouble of another kind isn't wiped.
    if (targetCustomer && targetCustomer->IsHackerTarget()) targetCustomer->SetTrouble(CustomerTrouble::None);
    targetCustomer = nullptr;
    targetPC = nullptr;
    ReportEnd();
}
