/*
 * Starting the event either ends it at once, when an electrician is active, or darkens the venue:
 * the listed objects go off, the fuse box appears and a patience timer starts. Two things then run
 * side by side. OnUpdate counts the patience down and sends the customers away when it is spent,
 * while work on the box lowers its health until BlackOutFixed runs. The customers' leaving doesn't
 * end the power cut, which lasts until the box is mended.
 */
#include "events/obstacles/EventObstacleMatiListrik.h"

#include "characters/EnemyHealthDisplay.h"
#include "core/sound/AudioManager.h"
#include "events/EventManager.h"
#include "interaction/tools/Gunting.h"
#include "quests/QuestManager.h"
#include "ui/OneTimePopUpManagers.h"
#include "ui/PopupTextManager.h"
#include "venue/LanoraManager.h"
#include "venue_services/staff/StaffListrik.h"
#include "venue_services/staff/StaffManager.h"

static const Deed kMended("power-cut-mended"), kPrevented("power-cut-prevented");

DESCRIBE(EventObstacleMatiListrik) {
    FIELDS(customerPatienceDuration, circuitHealth, circuitBoxInteract, circuitHealthBar, electricalObject, onBlackOut,
           onBlackOutFixed, onCustomerLeave);
    OPERATIONS(BlackOutFixed);
}

void EventObstacleMatiListrik::InitializeEvent() {
    EventBaseClass::InitializeEvent();
    BlackOut();
}

/// An electrician with paid time.
static bool IsPrevented() {
    if (!StaffManager::HasInstance()) return false;
    Ref<StaffListrik> electrician = StaffManager::Instance()->GetUnlockedStaff<StaffListrik>(StaffTypeEnum::Listrik);
    return electrician && electrician->IsActive();
}

void EventObstacleMatiListrik::BlackOut() {
    // Tested before anything is switched off, so that a prevented cut has nothing to undo: no
    // notice, no handler on the box, no timer.
    if (IsPrevented()) {
        EventCleared();
        QuestManager::ReportDeed(kPrevented);
        return;
    }
    OneTimePopUpManagers::Instance()->TryShowPopUp(OneTimePopUpTypeEnum::MatiLampu);
    AudioManager::Instance()->PlaySFXAtPoint("Mati Lampu", object()->Position());
    PopupTextManager::Instance()->leftPopup->AddNotify(PermanentNotifyID::NotifyBlackOut);
    onBlackOut();
    SetActiveElecticalObject(false);
    _timer = customerPatienceDuration;
    _health = circuitHealth;
    circuitBoxInteract->object()->SetActive(true);
    circuitBoxInteract->OnInteract.Add(this, &EventObstacleMatiListrik::DamageCircuit);
    if (circuitHealthBar) {
        circuitHealthBar->SetHP(float(_health));
        circuitHealthBar->DisplayHealth();
    }
    LanoraManager::Instance()->MatiListrik();
}

void EventObstacleMatiListrik::OnUpdate() {
    // A timer at zero or below means that nobody is waiting: no cut, a mended one, or patience
    // already spent. So the customers are sent away once per cut. The countdown also rests while
    // the player is away.
    if (_timer <= 0 || EventManager::IsPlayerAway()) return;
    _timer -= Time::Delta();
    if (_timer <= 0) MakeCustomerLeave();
}

void EventObstacleMatiListrik::MakeCustomerLeave() {
    onCustomerLeave();
    LanoraManager::Instance()->UsirCustomerMatiListrik();
}

// With a health of 10 and a damage of 3 it goes 7, 4, 1, -2, and the fourth hit mends the box.
void EventObstacleMatiListrik::DamageCircuit(int damage) {
    _health -= damage;
    if (circuitHealthBar) circuitHealthBar->UpdateHealthUI(float(_health));
    if (_health <= 0) BlackOutFixed();
}

void EventObstacleMatiListrik::BlackOutFixed() {
    // This can be called from outside too, when there is no cut to mend.
    if (!eventActive) return;
    onBlackOutFixed();
    // Stops the countdown, or the customers would still leave after the light is back.
    _timer = 0;
    SetActiveElecticalObject(true);
    if (circuitHealthBar) circuitHealthBar->HideHealth(true);
    circuitBoxInteract->object()->SetActive(false);
    // BlackOut adds the handler for each cut, so it is taken off at the end of each.
    circuitBoxInteract->OnInteract.RemoveAll(this);
    AudioManager::Instance()->PlaySFXAtPoint("Electical Board Lepas", circuitBoxInteract->object()->Position());
    LanoraManager::Instance()->FixMatiListrik();
    WithdrawNotice(PermanentNotifyID::NotifyBlackOut);
    QuestManager::ReportDeed(kMended);
    eventComplete = true;
    EventCleared();
}

void EventObstacleMatiListrik::EventCleared() {
    EventBaseClass::EventCleared();
    ReportEnd();
}

void EventObstacleMatiListrik::SetActiveElecticalObject(bool value) {
    for (const Ref<Object>& one : electricalObject) one->SetActive(value);
}

// Covers an end in the middle of a cut, when BlackOutFixed had no chance to withdraw the notice.
void EventObstacleMatiListrik::OnDestroyed() { WithdrawNotice(PermanentNotifyID::NotifyBlackOut); }
