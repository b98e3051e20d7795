// One row of a station's table: what it takes of one type of part, and which of them stand there.
#pragma once

#include <string>
#include <vector>

#include "engine/Ref.h"
#include "venue/stations/PCPartEnums.h"

class PCPartScript;

/// Where the customer has it while playing.
enum class Worn { No, OnHead, InRightHand, InBothHands };

struct StationParts {
    // --- what the kind of station says
    PCPartTypeEnum type;
    int icon = 0;            ///< place in the floating checklist
    bool required = true;
    bool mustWork = false;   ///< a broken one doesn't count
    bool isLow = false;      ///< the checklist floats above all others
    bool isSeat = false;     ///< where the customer sits or stands
    Worn worn = Worn::No;

    // --- running state
    std::vector<engine::Ref<PCPartScript>> parts;
    engine::Ref<PCPartScript> used;  ///< what the customer wears or holds
    float bonus = 0;                 ///< Lp that the best one adds to the current billing

    bool HasAny() const { return FirstBest() != nullptr; }
    bool HasTheme(PCPartThemeEnum theme) const;
    /// The one with the highest bonus among those that count; of equal ones the first or the last.
    engine::Ref<PCPartScript> FirstBest() const;
    engine::Ref<PCPartScript> LastBest() const;
};

/// All that tells one kind of station from another, apart from what its class adds.
struct StationRules {
    std::vector<StationParts> parts;     ///< in the order in which the price is broken down
    std::string built, played;           ///< deeds, for quests: to set one up, to accept a guest's billing
    bool easyInTutorial = false;         ///< then customers come at once, are patient and always pay
};
