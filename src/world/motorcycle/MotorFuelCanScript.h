#pragma once

#include "engine/World.h"

/// A can of fuel, to be emptied into a motorcycle.
class MotorFuelCanScript : public engine::Component {
    COMPONENT(MotorFuelCanScript, Component);

  public:
    float fuelRefill = 5;  ///< litres
};
