/*
 * Turns the weighted reward groups of a loot box into one flat list and draws a group by weight.
 * BuildItemList runs on loading and must run again after the groups change, or the list and
 * percentages go stale.
 */
#include "items/lootbox/CaseConfig.h"

#include "engine/Log.h"
#include "engine/Random.h"

DESCRIBE(ProbabilityGroup) { FIELDS(items, probability); }
DESCRIBE(CaseConfig) {
    FIELDS(caseNameID, caseSprite, spinDur, moneyType, buyPrice, fillerItems, probabilityGroups, isReceiveStarOnSpin,
           receiveStarValue, isPC);
}

int CaseConfig::GetTotalWeight() const {
    int total = 0;
    for (const ProbabilityGroup& group : probabilityGroups) total += group.probability;
    return total;
}

void CaseConfig::BuildItemList() {
    // Negative weights become 0 in the config itself, before the total is taken, so they cannot
    // lower it.
    for (ProbabilityGroup& group : probabilityGroups) group.probability = std::max(0, group.probability);
    int total = GetTotalWeight();
    _itemList.clear();
    for (ProbabilityGroup& group : probabilityGroups) {
        // Weights 1 and 3 give 25 and 75 percent. A reward inherits the percentage of its whole
        // group, not its own share of it.
        group.trueProbability = total > 0 ? float(group.probability) / float(total) * 100 : 0;
        for (RewardData& item : group.items) {
            item.ProbabilityInheritedFromGroup = group.trueProbability;
            _itemList.push_back(item);
        }
    }
}

int CaseConfig::SelectRandomGroupWithProbabilities() const {
    // Walks the weights until r falls inside one. With weights 20, 30 and 50 and r = 60, 40 is
    // left after the first and 10 after the second, so index 2 is returned. A group of weight 0 is
    // never chosen.
    float r = Random::Range(0.f, float(GetTotalWeight()));
    for (size_t i = 0; i < probabilityGroups.size(); ++i) {
        float weight = float(probabilityGroups[i].probability);
        if (r < weight) return int(i);
        r -= weight;
    }
    log::Warning("Something was wrong with the probabilities. Make sure there is at least one group with a probability. Returning -1");
    return -1;
}
