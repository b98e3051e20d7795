/*
 * Draws from a weighted drop table 2000 times and compares the counts with the weights.
 */
#include "TestWorld.h"
#include "interaction/building/BuildItem.h"
#include "items/chests/ItemDropChances.h"

using DropTableTest = TestWorld;

TEST_F(DropTableTest, GroupsComeUpByTheirWeight) {
    ItemDropChances table;
    // The second group's 25 percent is shared evenly by its two items: 2000 * 0.25 / 2 gives about
    // 250 each, against 1500 stools.
    table.itemChances = {{{"Build Items/furniture/stool"}, 75, 75},
                         {{"Build Items/furniture/football", "Build Items/furniture/wall-clock"}, 25, 25}};
    std::map<std::string, int> drawn;
    for (int i = 0; i < 2000; ++i) ++drawn[table.GetRandomItem()->ItemID()];
    EXPECT_NEAR(drawn["stool"], 1500, 100);
    EXPECT_NEAR(drawn["football"], 250, 70);
    EXPECT_NEAR(drawn["wall-clock"], 250, 70);
    EXPECT_EQ(table.GetRewardList().size(), 3u);
    EXPECT_FALSE(ItemDropChances().GetRandomItem());
}
