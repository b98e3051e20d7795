// The copy of a phone that a customer holds: its screen shows what the station does.
#pragma once

#include "venue/stations/StationScreen.h"

class SmartphoneTableScript;

class SmartphoneOnCustHandScript : public Component {
    COMPONENT(SmartphoneOnCustHandScript, Component);

  public:
    StationScreen screen;
    void Init(const Ref<SmartphoneTableScript>& station);

  protected:
    void OnUpdate() override { screen.Update(); }

  private:
    void StateChangedListener();
    Ref<SmartphoneTableScript> setup;
};
