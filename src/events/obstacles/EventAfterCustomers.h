// An event that may come once enough customers were served since its last time.
#pragma once

#include "events/EventBaseClass.h"

class CustomerScript;

class EventAfterCustomers : public EventBaseClass {
    COMPONENT(EventAfterCustomers, EventBaseClass);

  public:
    int requiredServedCustomer = 4;  ///< accepted billings

    bool CanExecuteEvent() const override { return _customerServedCount >= requiredServedCustomer; }
    void InitializeEvent() override;
    std::string SaveEventPropertyData() const override;
    void LoadEventPropertyData(const std::string& data) override;

  protected:
    EventAfterCustomers() = default;
    void OnStarted() override;
    /// Somebody who just began to play, not one found playing in the save.
    virtual void BillingAccepted(Ref<CustomerScript> customer);

  private:
    int _customerServedCount = 0;
};
