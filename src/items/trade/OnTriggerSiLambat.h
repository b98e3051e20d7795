// The place where the slow courier's parcels are claimed.
#pragma once

#include "interaction/TriggerEventBaseClass.h"

class UISiLambatScript : public Component {
    COMPONENT(UISiLambatScript, Component);

  public:
    void Interact();
};

class OnTriggerSiLambat : public TriggerEventBaseClass {
    COMPONENT(OnTriggerSiLambat, TriggerEventBaseClass);

  public:
    Ref<UISiLambatScript> uiScript;
    void Execute() override;
};
