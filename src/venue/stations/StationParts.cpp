/*
 * Searches one row's parts for a theme or for the highest bonus, skipping empty references.
 */
#include "venue/stations/StationParts.h"

#include <algorithm>

#include "venue/stations/PCPartScript.h"

bool StationParts::HasTheme(PCPartThemeEnum theme) const {
    // Broken parts count here, even with mustWork.
    return std::any_of(parts.begin(), parts.end(), [&](const auto& part) { return part && part->partTheme == theme; });
}

Ref<PCPartScript> StationParts::FirstBest() const {
    Ref<PCPartScript> best;
    for (const Ref<PCPartScript>& part : parts) {
        if (!part || (mustWork && part->IsRusak())) continue;
        // Only a higher bonus replaces the pick: of 5, 8, 8 the second part wins.
        if (!best || part->billingIncrease > best->billingIncrease) best = part;
    }
    return best;
}

Ref<PCPartScript> StationParts::LastBest() const {
    Ref<PCPartScript> best;
    for (const Ref<PCPartScript>& part : parts) {
        if (!part || (mustWork && part->IsRusak())) continue;
        // An equal bonus replaces it too: of 5, 8, 8 the third wins.
        if (!best || part->billingIncrease >= best->billingIncrease) best = part;
    }
    return best;
}
