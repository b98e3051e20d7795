// The internet is down: who plays grumbles, and who finishes gives a bad rating. The player pays for a technician on
// the internet screen; he walks in, works at the router, and all is well again.
#pragma once

#include "events/EventBaseClass.h"

class CustomerScript;

class EventObstacleInternetMati : public EventBaseClass {
    COMPONENT(EventObstacleInternetMati, EventBaseClass);

  public:
    Ref<Object> technicianSpawnPos;     ///< where he comes from and goes
    Ref<Object> technicianDestination;  ///< in front of the router

    Event<> onInternetDown, onInternetON;

    bool IsTechnicianCalled() const { return isTechnicianCalled; }
    /// Nothing while the internet works or one is on the way.
    void CallTechnician();
    /// At the router: the same for money, as on the internet screen.
    void UseRouter();
    void InternetFixed();

    void InitializeEvent() override;
    void EventComplete() override;
    /// With a fifth field: somebody paid for the technician, who comes again.
    std::string SaveEventPropertyData() const override;
    void LoadEventPropertyData(const std::string& data) override;

  protected:
    void OnStarted() override;
    void OnDestroyed() override;

  private:
    void InternetDown();
    void Grumble(Ref<CustomerScript> customer);
    bool isTechnicianCalled = false;
};
