/*
 * Draws a random item from weighted groups: first a group by its share of the total, then one item
 * within it.
 */
#include "items/chests/ItemDropChances.h"

#include "core/CoreExtension.h"
#include "interaction/building/BuildItem.h"

DESCRIBE(ItemDropChances::Chances) {
    FIELDS(item, chance, trueChance);
}

DESCRIBE(ItemDropChances) {
    FIELDS(itemChances);
}

DESCRIBE(SpecialItemDropChances) {
    FIELDS(chances);
}

float ItemDropChances::totalChances() const {
    float total = 0;
    for (const Chances& group : itemChances) total += group.Share();
    return total;
}

Asset<BuildSystem::BuildItem> ItemDropChances::GetRandomItem() const {
    // With weights 30 and 70 and no trueChance, a draw of 45 misses the first group, leaves 45 -
    // 30 = 15, and hits the second, as 15 is at most 70. A group without items is passed over, and
    // the result is empty if no later group takes the draw.
    float drawn = Random::Range(0.f, totalChances());
    for (const Chances& group : itemChances) {
        if (drawn <= float(group.chance) && !group.item.empty()) return CoreExtension::GetRandomItem(group.item);
        drawn -= group.Share();
    }
    return {};
}

std::vector<Asset<BuildSystem::BuildItem>> ItemDropChances::GetRewardList() const {
    std::vector<Asset<BuildSystem::BuildItem>> all;
    for (const Chances& group : itemChances) all.insert(all.end(), group.item.begin(), group.item.end());
    return all;
}
