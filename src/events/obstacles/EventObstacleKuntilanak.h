#pragma once

#include "events/obstacles/EventObstacleGhost.h"

class CustomerScript;
class LanoraTableScript;

/// Once enough customers were served, a ghost woman screams at one who plays at a PC until that one runs. Awaited by a
/// quest, she comes also when there is no such customer.
class EventObstacleKuntilanak : public EventObstacleGhost {
    COMPONENT(EventObstacleKuntilanak, EventObstacleGhost);

  public:
    int requiredServedCustomer = 5;  ///< accepted billings since she came last
    Ref<Object> withoutVictim;       ///< where she screams then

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
