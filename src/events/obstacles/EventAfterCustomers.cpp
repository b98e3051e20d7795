/*
 * Counts accepted billings and, once there are enough, asks the EventManager to run the event.
 * InitializeEvent sets the count back to zero, so the next run has to be earned anew.
 */
#include "events/obstacles/EventAfterCustomers.h"

#include "core/SavedFields.h"
#include "events/EventManager.h"
#include "venue/LanoraManager.h"
#include "venue/customers/CustomerScript.h"

DESCRIBE(EventAfterCustomers) { FIELDS(requiredServedCustomer); }

void EventAfterCustomers::OnStarted() {
    LanoraManager::Instance()->OnBillingAccepted.Add(this, [this](Ref<CustomerScript> customer) { BillingAccepted(customer); });
}

void EventAfterCustomers::BillingAccepted(Ref<CustomerScript>) {
    ++_customerServedCount;
    // With the default of 4 the fourth billing is the first to ask. Asking doesn't clear the
    // count, so if nothing starts, the fifth asks again.
    if (CanExecuteEvent()) EventManager::Instance()->TryToExecuteEvent(Ref<EventBaseClass>(this));
}

void EventAfterCustomers::InitializeEvent() {
    EventBaseClass::InitializeEvent();
    _customerServedCount = 0;
}

std::string EventAfterCustomers::SaveEventPropertyData() const {
    return fmt::format("{}|{}", EventBaseClass::SaveEventPropertyData(), requiredServedCustomer);
}

/// It ran, so enough customers had been served.
void EventAfterCustomers::LoadEventPropertyData(const std::string& data) {
    EventBaseClass::LoadEventPropertyData(data);
    // A record with fewer than five fields leaves the count as it is.
    if (SavedFields(data).size() >= 5) _customerServedCount = requiredServedCustomer;
}
