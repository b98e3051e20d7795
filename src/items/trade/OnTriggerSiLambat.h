#pragma once

#include "interaction/TriggerEventBaseClass.h"

/// Answers whoever asks for parcels that were sent to the wrong place.
class UISiLambatScript : public Component {
    COMPONENT(UISiLambatScript, Component);

  public:
    void Interact();
};

/// Where one asks. What was ordered lies in the parcel box.
class OnTriggerSiLambat : public TriggerEventBaseClass {
    COMPONENT(OnTriggerSiLambat, TriggerEventBaseClass);

  public:
    Ref<UISiLambatScript> uiScript;
    void Execute() override;
};
