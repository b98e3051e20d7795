// A switch on the wall, beside an InteractReceiver.
#pragma once

#include "player/controller/extras/InteractReceiver.h"

namespace Gaitwork::Extras {

/// OnOn: every press switches it on.
ENUM(SwitcherType, OnOn = 0, OnOff = 1);

class Switcher : public Component {
    COMPONENT(Switcher, Component);

  public:
    SwitcherType type = SwitcherType::OnOn;
    float cooldown = 1;            ///< seconds between two presses
    float eventDelay = 0.25f;      ///< seconds from a press to its events
    bool disableOnSwitch = false;  ///< the first press is the last
    bool onByDefault = false;      ///< of an OnOff switch
    bool initialEvents = false;    ///< an OnOff switch tells its first state
    Event<bool> OnPress;
    Event<> EventOn, EventOff;

    void Interact();
    void SetState(bool value);
    void InvokeEvents();
    bool IsActive() const { return active; }
    void SetActive(bool value);

  protected:
    void OnStarted() override;

  private:
    bool active = true;
    bool currentState = true;
    double nextAllowPressTime = 0;
};

}  // namespace Gaitwork::Extras
