// The few rules of the game's pace that must never break. What is a matter of judgement, tools/balance prints.
#include "TownWorld.h"
#include "core/LevelXPManager.h"
#include "interaction/building/BuildItem.h"
#include "interaction/tools/ToolsManager.h"
#include "items/shop/OnlineShopScreen.h"
#include "items/trade/OnTriggerBuyBuildItem.h"
#include "quests/QuestNPC.h"
#include "venue/LanoraManager.h"
#include "venue/stations/LanoraTableScript.h"
#include "venue/stations/PCPartScript.h"
#include "venue_services/FoodMachineScript.h"
#include "venue_services/FoodMachinesManager.h"
#include "world/motorcycle/MotorcycleManager.h"

namespace {

class BalanceTest : public TownWorld {
  protected:
    void SetUp() override { EnterTown(); }
};

/// By quests alone, each once: guests and games only make it quicker.
TEST_F(BalanceTest, EachGateCanBeReached) {
    Ref<LevelXPManager> levels = LevelXPManager::Instance();
    // A chain of quests and the index of its first quest that isn't done. Quests are taken in
    // order, so one that is shut holds back all that follow it.
    struct Line {
        Asset<QuestNPCHolder> chain;
        size_t next = 0;
    };
    std::vector<Line> lines;
    for (const auto& chain : QuestNPCHolder::FindAll()) lines.push_back({chain});
    std::set<std::string> done;
    // Open when the level is reached and every quest it waits for is done. Empty ids in that list
    // count as done.
    auto isOpen = [&](const QuestNPC& quest) {
        return levels->IsRequiredLevelMet(quest.minLevelRequirement) &&
               std::ranges::all_of(quest.showOnQuestLogWhenTheseQuestsDone, [&](const auto& id) { return id.empty() || done.contains(id); });
    };
    // Goes over all chains until a whole pass adds no quest. One pass isn't enough: a quest in the
    // first chain may wait for one in the last, or for experience earned there, and opens only in
    // the next pass. Starting at 1 while nothing is done lets the first pass run.
    for (size_t before = 1; before != done.size();) {
        before = done.size();
        for (Line& line : lines) {
            // Asked again for each quest, since the experience just added may have raised the
            // level that the next one needs.
            for (; line.next < line.chain->questNPCs.size() && isOpen(line.chain->questNPCs[line.next]); ++line.next) {
                const QuestNPC& quest = line.chain->questNPCs[line.next];
                for (const RewardData& reward : quest.rewards) {
                    if (reward.RewardType == RewardTypeEnum::XP) levels->AddXP(reward.RewardAmount);
                }
                done.insert(quest.QuestID);
            }
        }
    }
    for (const Line& line : lines) {
        // A chain that was finished has its index at the end; in any other, the index points at
        // the quest where it got stuck.
        if (line.next == line.chain->questNPCs.size()) continue;
        ADD_FAILURE() << line.chain->questNPCs[line.next].QuestID << " stays shut at level " << levels->currPlayerLevel;
    }
}

// Means "not found yet" while the lowest level is sought, so it must stay above every real level.
constexpr int kNowhere = 99;

/// The level from which the player can get such a thing; 0 for what is found, caught or given.
int LevelOf(const BuildSystem::BuildItem& item) {
    // Compared by id and not by asset, and entries without an item are passed over.
    auto isIt = [&](const Asset<BuildSystem::BuildItem>& one) { return one && one->ItemID() == item.ItemID(); };
    int level = kNowhere;
    for (const auto& stall : TheWorld().FindAll<OnTriggerBuyBuildItem>()) {
        // Each source has its own idea of the level: a stall takes it from the item's price, the
        // online shop from its entry, and a food machine from the level that unlocks the machine.
        // The lowest of them wins.
        if (isIt(stall->Item())) level = std::min(level, item.ItemPrice().levelRequiredToBuy);
    }
    for (const auto& shop : TheWorld().FindAll<OnlineShopScreen>(true)) {
        for (const OnlineShopTab& tab : shop->tabs) {
            for (const OnlineShopItem& one : tab.items) {
                if (isIt(one.item)) level = std::min(level, one.LevelNeeded());
            }
        }
    }
    for (const FoodMachineContainer& machine : FoodMachinesManager::Instance()->foodMachineList) {
        // Looks at what the first tier makes, which comes with the machine itself. The list of
        // tiers must not be empty.
        for (const auto& made : machine.upgradeTiers.front().foodMachine->interactables) {
            if (isIt(made.pickableToSpawn)) level = std::min(level, machine.levelRequiredToUnlock);
        }
    }
    return level == kNowhere ? 0 : level;
}

/// The level from which the player can do it; 0 for what needs nothing dear.
int LevelOf(const std::string& deed) {
    // Things that must all be there before the deed can be done. A deed that is neither here nor
    // on a motorcycle or tool counts as level 0, so a new deed that needs something dear belongs
    // in this table.
    static const std::map<std::string, std::vector<std::string>> needs = {
        {"arcade-built", {"stations/arcade-machine"}},
        {"guest-at-arcade", {"stations/arcade-machine"}},
        {"coin-game-bought", {"stations/coin-volcano"}},
        {"console-built", {"stations/console-console", "stations/console-tv", "stations/console-table"}},
        {"smartphone-built", {"stations/smartphone", "stations/smartphone-table"}},
        {"guest-at-vr", {"stations/vr-headset", "stations/vr-controller", "stations/vr-mat", "stations/vr-table"}},
    };
    int level = kNowhere;
    for (const MotorcycleContainer& motor : MotorcycleManager::Instance()->motorcycleList) {
        // A tier counts as no easier than those before it: with levels 3, 8 and 5, the third is
        // reached at 8. The tools below are judged by each tier's own level.
        int highest = 0;
        for (const auto& tier : motor.upgradeTiers) {
            highest = std::max(highest, tier.price.levelRequiredToBuy);
            if (tier.deed == deed) level = std::min(level, highest);
        }
    }
    for (const auto& tool : ToolsManager::Instance()->toolsList) {
        for (const auto& tier : tool.tiers) {
            if (tier.deed == deed) level = std::min(level, tier.unlockPrice.levelRequiredToBuy);
        }
    }
    // A motorcycle or tool that brings the deed settles it; the table is asked only when there is
    // none.
    if (level != kNowhere) return level;
    level = 0;
    if (auto things = needs.find(deed); things != needs.end()) {
        for (const std::string& thing : things->second) {
            // All the things are needed, so the dearest decides: with levels 4, 6, 0 and 5 the
            // deed needs 6.
            level = std::max(level, LevelOf(*Asset<BuildSystem::BuildItem>("Build Items/" + thing)));
        }
    }
    return level;
}

TEST_F(BalanceTest, WhatAQuestNeedsCanBeHadAtItsLevel) {
    int checked = 0;
    for (const auto& chain : QuestNPCHolder::FindAll()) {
        int level = 1;  // that the player has by then
        for (const QuestNPC& quest : chain->questNPCs) {
            // The level never falls along a chain. If its quests ask for 2, 5 and 3, the third is
            // judged at 5, since the second had to be done first.
            level = std::max(level, quest.minLevelRequirement);
            int needed = quest.objIconBuildItems.empty() ? 0 : kNowhere;  // one of them will do
            for (const auto& item : quest.objIconBuildItems) needed = std::min(needed, LevelOf(*item));
            // Any one of the items is enough, but every deed is required. Items at 4 and 7 with a
            // deed at 5 give max(4, 5) = 5.
            for (const std::string& deed : quest.counts) needed = std::max(needed, LevelOf(deed));
            EXPECT_LE(needed, level) << quest.QuestID;
            checked += needed > 0;
        }
    }
    // Whatever isn't found counts as 0 and passes at any level, so the test would prove nothing if
    // the lookups stopped finding things.
    EXPECT_GT(checked, 5);
}

/// Longer stays come with it, and the bonus of a station's parts is the same for each of them.
TEST_F(BalanceTest, ABetterRatingNeverEarnsLess) {
    constexpr float kBetweenGuests = 35;  // seconds, as in tools/balance
    std::map<PCPartTypeEnum, float> best;
    for (const std::string& path : Assets::List("Build Items", ".json")) {
        Asset<BuildSystem::BuildItem> item(path);
        // Items without a template, or whose template is no station part, are left out. For each
        // type of part the highest bonus is kept.
        Ref<PCPartScript> part = item->Template() ? item->Template()->original->Get<PCPartScript>() : nullptr;
        if (part) best[part->partType] = std::max(best[part->partType], part->billingIncrease);
    }
    std::vector<BillingClass> billings = LanoraManager::Instance()->randomBillingsList;
    // The sums below grow from the lowest rating upwards, and equal ratings have to lie side by
    // side.
    std::ranges::stable_sort(billings, {}, &BillingClass::unlockAtRating);
    const std::pair<const char*, float BillingClass::*> kinds[] = {{"Pc", &BillingClass::BillingPricePC},
                                                                   {"Console", &BillingClass::BillingPriceConsole},
                                                                   {"Vr", &BillingClass::BillingPriceVR},
                                                                   {"Arcade", &BillingClass::BillingPriceArcade},
                                                                   {"Smartphone", &BillingClass::BillingPriceSmartphone}};
    for (const auto& [kind, price] : kinds) {
        // The best PC tower is added for Vr by hand, because its type's name doesn't begin with
        // "Vr" and the next line goes by that beginning.
        float bonus = std::string(kind) == "Vr" ? best[PCPartTypeEnum::PcTower] : 0;
        for (const auto& [type, value] : best) bonus += EnumName(type).starts_with(kind) ? value : 0;
        EXPECT_GT(bonus, 0) << kind;
        float pay = 0, seconds = 0, before = 0;
        for (size_t i = 0; i < billings.size(); ++i) {
            // Running sums, as if all billings unlocked so far came equally often. With a bonus of
            // 5, a price of 10 for 100 seconds gives 15 / 135 = 0.111 a second. Adding a price of
            // 30 for 300 seconds gives 50 / 470 = 0.106, which would fail: the dearer stay earns
            // less for its time.
            pay += billings[i].*price + bonus;
            seconds += billings[i].BillingDuration + kBetweenGuests;
            // Billings with the same rating are unlocked together, so the average is compared only
            // after the last of them.
            if (i + 1 < billings.size() && billings[i + 1].unlockAtRating == billings[i].unlockAtRating) continue;
            EXPECT_GE(pay / seconds, before) << kind << " at a rating of " << billings[i].unlockAtRating;
            before = pay / seconds;
        }
    }
}

}  // namespace
