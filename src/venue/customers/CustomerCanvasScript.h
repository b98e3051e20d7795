// What floats above a customer: what it waits for, and how it feels.
#pragma once

#include "engine/World.h"

using namespace engine;

class CustomerCanvasScript : public Component {
    COMPONENT(CustomerCanvasScript, Component);

  public:
    void HideAllPanel(float delay);  ///< seconds; at once when not above 0
    void SetPatienceTimerFill(float fill);
    void ActivateAngry();
    void SetStinky();
    void SetFire();
    void SetScared();
};
