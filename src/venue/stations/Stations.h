// The five kinds of station.
#pragma once

#include "venue/stations/LanoraTableScript.h"

class PCPartTowerScript;

class PCTableScript : public LanoraTableScript {
    COMPONENT(PCTableScript, LanoraTableScript);

  public:
    PCTableScript();
    /// The best one that works.
    Ref<PCPartTowerScript> GetTowerBeingUsed() const;
    void SetMonitorHacked();
    void ReturnMonitorHackedToNormal();
    void RejectBilling() override;

  protected:
    bool MayCallCustomer() const override;
    bool SavesTroubles() const override { return true; }
};

class ConsoleTableScript : public LanoraTableScript {
    COMPONENT(ConsoleTableScript, LanoraTableScript);

  public:
    ConsoleTableScript();
};

class VRTableScript : public LanoraTableScript {
    COMPONENT(VRTableScript, LanoraTableScript);

  public:
    VRTableScript();
};

/// Complete as soon as it stands in the venue.
class ArcadeMachineScript : public LanoraTableScript {
    COMPONENT(ArcadeMachineScript, LanoraTableScript);

  public:
    ArcadeMachineScript();
};

class SmartphoneTableScript : public LanoraTableScript {
    COMPONENT(SmartphoneTableScript, LanoraTableScript);

  public:
    SmartphoneTableScript();
    /// The phone in the customer's hand follows it.
    Event<> OnSmartphoneScreenChangeState;

  protected:
    void OnScreenChanged() override { OnSmartphoneScreenChangeState(); }
};
