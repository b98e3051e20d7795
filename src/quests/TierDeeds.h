// Things that get better tier by tier, each tier with a deed of its own.
#pragma once

#include "quests/QuestManager.h"

/// Those reached so far; a quest that begins later counts them too.
template <class Tiers>
void ReportTierDeeds(const Tiers& tiers, int currTier) {
    for (int tier = 0; tier <= currTier && tier < int(tiers.size()); ++tier) QuestManager::ReportDeed(tiers[size_t(tier)].deed);
}
