#pragma once

#include "engine/World.h"

namespace engine {
class Slider;
class Text;
}  // namespace engine
struct MotorcycleUpgradeTier;
using namespace engine;

/// What a motorcycle can do at one level, in figures and bars.
struct MotorcycleUIStatContainer {
    RECORD(MotorcycleUIStatContainer);
    Ref<Text> levelText, speedValue, fuelValue;
    Ref<Slider> speedBar, fuelBar;

    void SetMaxBar(float maxSpeed, float maxFuel) const;
    void SetUI(int lvl, const MotorcycleUpgradeTier& tier) const;
};
