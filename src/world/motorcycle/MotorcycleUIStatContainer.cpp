/*
 * Writes one tier's level, top speed and tank size as text and bars.
 */
#include "world/motorcycle/MotorcycleUIStatContainer.h"

#include "core/language/LanguageLibraryManager.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "world/motorcycle/MotorcycleContainer.h"

DESCRIBE(MotorcycleUIStatContainer) { FIELDS(levelText, speedValue, fuelValue, speedBar, fuelBar); }

// Both containers of the screen get the same limits, so equal bar lengths mean equal figures. It
// is called before SetUI, so that values meet the right range.
void MotorcycleUIStatContainer::SetMaxBar(float maxSpeed, float maxFuel) const {
    speedBar->SetRange(0, maxSpeed);
    fuelBar->SetRange(0, maxFuel);
}

void MotorcycleUIStatContainer::SetUI(int lvl, const MotorcycleUpgradeTier& tier) const {
    levelText->text = fmt::format("{} {}", LanguageLibraryManager::GetText("ui-motor-level"), lvl);
    speedValue->text = fmt::format("{}", tier.maxSpeed);
    fuelValue->text = fmt::format("{}", tier.maxFuelCapacity);
    speedBar->SetValueQuietly(tier.maxSpeed);
    fuelBar->SetValueQuietly(tier.maxFuelCapacity);
}
