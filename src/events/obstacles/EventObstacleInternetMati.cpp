/*
 * Takes the internet down when the event begins and brings it back when the technician is done.
 * CallTechnician spawns him, InternetFixed ends the outage, and EventComplete reports the end.
 * Through all this isTechnicianCalled bars a second call; it is saved as well, so one who was
 * already called comes again after loading.
 */
#include "events/obstacles/EventObstacleInternetMati.h"

#include "core/SavedFields.h"
#include "core/sound/AudioManager.h"
#include "events/obstacles/BaseObstacleNPC.h"
#include "ui/OneTimePopUpManagers.h"
#include "ui/PopupTextManager.h"
#include "venue/InternetScreen.h"
#include "venue/LanoraManager.h"
#include "venue/customers/CustomerScript.h"

DESCRIBE(EventObstacleInternetMati) {
    FIELDS(technicianSpawnPos, technicianDestination, onInternetDown, onInternetON);
    OPERATIONS(UseRouter);
}

/// Also those who begin to play meanwhile.
void EventObstacleInternetMati::OnStarted() {
    LanoraManager::Instance()->OnBillingAccepted.Add(this, &EventObstacleInternetMati::Grumble);
}

void EventObstacleInternetMati::Grumble(Ref<CustomerScript> customer) {
    // Outside an outage a new customer is left as he is.
    if (LanoraManager::Instance()->isInternetDown) customer->SetStateMatiListrik();
}

void EventObstacleInternetMati::InitializeEvent() {
    EventBaseClass::InitializeEvent();
    InternetDown();
    // The flag from the save has to be cleared first, or CallTechnician would take him for already
    // called and return; it sets the flag again itself. InternetDown goes before, because
    // CallTechnician also does nothing while the internet works.
    if (std::exchange(isTechnicianCalled, false)) CallTechnician();
}

std::string EventObstacleInternetMati::SaveEventPropertyData() const {
    return EventBaseClass::SaveEventPropertyData() + (isTechnicianCalled ? "|True" : "|False");
}

void EventObstacleInternetMati::LoadEventPropertyData(const std::string& data) {
    EventBaseClass::LoadEventPropertyData(data);
    std::vector<std::string> fields = SavedFields(data);
    // The flag is the fifth field, index 4; a shorter record means that nobody was called.
    isTechnicianCalled = fields.size() > 4 && fields[4] == "True";
}

void EventObstacleInternetMati::InternetDown() {
    OneTimePopUpManagers::Instance()->TryShowPopUp(OneTimePopUpTypeEnum::MatiInternet);
    AudioManager::Instance()->PlaySFXAtPoint("No Internet", object()->Position());
    PopupTextManager::Instance()->leftPopup->AddNotify(PermanentNotifyID::NotifyInternetDown);
    onInternetDown();
    LanoraManager::Instance()->MatiInternet();
}

void EventObstacleInternetMati::CallTechnician() {
    if (!LanoraManager::Instance()->isInternetDown || isTechnicianCalled) return;
    isTechnicianCalled = true;
    BaseObstacleNPC::Spawn(*this, technicianSpawnPos, technicianDestination);
}

void EventObstacleInternetMati::UseRouter() {
    if (isTechnicianCalled) return PopupTextManager::Instance()->Refuse("internet-teknisi-sibuk");
    // Goes through the screen and not straight to CallTechnician, which takes no money itself.
    if (Ref<InternetScreen> screen = TheWorld().FindFirst<InternetScreen>(true)) screen->CallInternetTechnician();
}

/// It still counts as running until the technician has left.
void EventObstacleInternetMati::InternetFixed() {
    onInternetON();
    LanoraManager::Instance()->FixMatiInternet();
    WithdrawNotice(PermanentNotifyID::NotifyInternetDown);
    eventComplete = true;
    // isTechnicianCalled stays true here, so nobody else can be called while he walks out.
    EventCleared();
}

void EventObstacleInternetMati::EventComplete() {
    EventBaseClass::EventComplete();
    // Left true, it would make CallTechnician return at once in the next outage.
    isTechnicianCalled = false;
    ReportEnd();
}

// Otherwise InternetFixed alone withdraws the notice, and an event destroyed during an outage
// doesn't get that far.
void EventObstacleInternetMati::OnDestroyed() { WithdrawNotice(PermanentNotifyID::NotifyInternetDown); }
