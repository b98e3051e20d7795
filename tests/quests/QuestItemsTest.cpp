// Whatever somebody asks for in a quest, the town must have for sure: on display, online, or from the kitchen.
#include <algorithm>
#include <set>

#include "TownWorld.h"
#include "interaction/building/BuildItem.h"
#include "items/shop/OnlineShopScreen.h"
#include "items/trade/OnTriggerBuyBuildItem.h"
#include "quests/QuestNPC.h"
#include "venue_services/FoodMachineScript.h"

namespace {

class QuestItemsTest : public TownWorld {};

// Gathers the ids of everything on sale, then walks through the quests of all chains and looks up
// what each one asks for. Ids are compared, so the same item from a display and from the online
// shop counts as one.
TEST_F(QuestItemsTest, EverythingThatIsAskedForCanBeBoughtOrCooked) {
    EnterTown();
    std::set<std::string> onSale;
    for (const auto& display : world().FindAll<OnTriggerBuyBuildItem>(true)) {
        // A display may stand empty.
        if (display->Item()) onSale.insert(display->Item()->ItemID());
        EXPECT_EQ(display->levelRequirement, 0) << display->object()->name << " shows the level of its price alone";
    }
    for (const auto& shop : world().FindAll<OnlineShopScreen>(true)) {
        for (const OnlineShopTab& tab : shop->tabs) {
            for (const OnlineShopItem& offer : tab.items) onSale.insert(offer.item->ItemID());
        }
    }
    // Fetched once, as every item asked for is held against all the machines.
    auto machines = world().FindAll<FoodMachineScript>(true);
    int asked = 0;
    for (const QuestDataHolder& chain : QuestManager::Instance()->QuestDatas) {
        for (const QuestData& data : chain.QuestDatas) {
            for (const auto& item : QuestManager::Instance()->GetQuestNPC(data.QuestID)->objIconBuildItems) {
                if (item->obtainPlaceMarkableEnum != MarkablePlaceEnum::NotMarkable) continue;  // is caught there
                // Counts requests, not different items: a thing that two quests ask for counts
                // twice.
                ++asked;
                bool isCooked = std::ranges::any_of(machines, [&](const auto& machine) { return machine->Makes(item); });
                EXPECT_TRUE(isCooked || onSale.contains(item->ItemID())) << data.QuestID << " asks for " << item->ItemID();
            }
        }
    }
    // Without this the test would also pass if the loops found no chains or no items at all.
    EXPECT_GT(asked, 20);
}

}  // namespace
