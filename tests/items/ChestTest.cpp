/*
 * Fills chests, saves, restarts and checks that each chest gets its own content back. The chest
 * with a given id keeps it, and two chests without one must get different ids, or their contents
 * could not be told apart after the restart.
 */
#include "TestWorld.h"
#include "core/GameManager.h"
#include "interaction/building/BuildItem.h"
#include "items/DataManager.h"
#include "items/chests/ChestSceneInstance.h"
#include "persistence/OfflineDataManager.h"

class ChestTest : public TestWorld {
  protected:
    void Begin() {
        OfflineDataManager::Instance();
        Build(R"([{"name": "First", "Chest": {}}, {"name": "Named", "Chest": {"_chestID": "treasure"}}, {"name": "Third", "Chest": {}},
                  {"name": "Chests", "ChestSceneInstance": {}}, {"name": "Game", "GameManager": {}}])");
        EXPECT_TRUE(RunUntil([&] { return GameManager::Instance()->isFinishLoading; }));
    }
};

TEST_F(ChestTest, EachKeepsWhatWasPutIntoIt) {
    Begin();
    EXPECT_EQ(The<Chest>("Named")->ChestID(), "treasure");
    EXPECT_NE(The<Chest>("First")->ChestID(), The<Chest>("Third")->ChestID());
    Asset<BuildSystem::BuildItem> stool = DataManager::Instance()->GetBuildItemData("stool");
    int rejected = 0;
    // Twelve stools are offered and two come back, so ten are stored, the stock found after the
    // restart. AddItem returns false although it stored a part.
    EXPECT_FALSE(The<Chest>("Third")->AddItem(stool, ItemSourceChangeEnum::System, 12, "x", &rejected));
    EXPECT_EQ(rejected, 2);
    The<Chest>("Named")->AddItemToSlot(stool, 7, "red|2", ItemSourceChangeEnum::System);
    OfflineDataManager::Instance()->SaveAllData();
    Run(0.5f);
    Restart();
    Begin();
    EXPECT_EQ(The<Chest>("First")->GetItemStock("stool"), 0);
    EXPECT_EQ(The<Chest>("Third")->GetItemStock("stool"), 10);
    EXPECT_EQ(The<Chest>("Named")->ListChestItem()[7].ItemProperties, "red|2");
}
