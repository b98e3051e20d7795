#pragma once

#include "events/obstacles/EventObstacleGhost.h"

class CustomerScript;
class LanoraTableScript;

/// Once enough customers were served, a ghost woman screams at one who plays at a PC until that one runs.
class EventObstacleKuntilanak : public EventObstacleGhost {
    COMPONENT(EventObstacleKuntilanak, EventObstacleGhost);

  public:
    int requiredServedCustomer = 5;  ///< accepted billings since she came last

    bool CanExecuteEvent() const override { return _customerServedCount >= requiredServedCustomer; }
    void InitializeEvent() override;
    bool HasReason() const override;
    void ActionDone(NPCGhost& ghost) override;

  protected:
    void OnStarted() override;

  private:
    void AddCustomerCount(Ref<CustomerScript>);

    Ref<LanoraTableScript> targetTable;
    int _customerServedCount = 0;
};
