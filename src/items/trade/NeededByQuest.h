// The question that comes between the player and the loss of something that a quest needs.
//
//     UnlessQuestsNeed({item}, {"sell-needed", "sell-needed-yes"}, [this] { Sell(); });
#pragma once

#include <functional>
#include <vector>

#include "interaction/building/BuildItem.h"

struct LossQuestion {
    const char* text;  ///< its key; "{item}" is what is needed
    const char* yes;   ///< on the button
};

/// Runs `lose` at once when no quest needs any of them, else when the player says so.
void UnlessQuestsNeed(const std::vector<Asset<BuildSystem::BuildItem>>& things, LossQuestion question, std::function<void()> lose);
