// Sowing, waiting and harvesting in the town's garden.
#include "TownWorld.h"
#include "items/InventoryManager.h"
#include "persistence/OfflineDataManager.h"
#include "player/PlayerScript.h"
#include "ui/Told.h"
#include "world/farming/Land.h"
#include "world/farming/PlantSystem.h"

namespace {

// The helpers look up the plot and its data at every call, so they also work after Restart() has
// replaced the world. Data() gives null while nothing is sown.
class GardenTest : public TownWorld {
  protected:
    void SetUp() override { EnterTown(); }
    Ref<Land> Plot() { return The<Land>("Plot 1"); }
    static LandData* Data() { return PlantSystem::Instance()->GetLandData("land-1"); }
    // An interaction counts as offered while the plot's child object of that name is active.
    bool Offers(const char* what) { return Plot()->object()->Find(what)->IsActive(); }
    static bool IsBagFull() { return InventoryManager::Instance()->CheckInventoryIsFull(InventoryManager::InventoryTypeEnum::GlobalBag); }
};

TEST_F(GardenTest, WetSoilGrowsAHarvestThatNeedsRoom) {
    EXPECT_TRUE(Offers("Sow"));
    Plot()->PlantSeed("Build Items/farming/vegetable-seeds");
    Run(0.1f);
    ASSERT_TRUE(Data());
    EXPECT_TRUE(Offers("Tend"));
    EXPECT_FALSE(Offers("Info"));
    PlayerScript::Instance()->TeleportPlayer(Plot()->object()->Position() + Vec3(0, 0.3f, -1.7f), Vec3(30, 0, 0), true, false);
    EXPECT_TRUE(RunUntil([&] { return Offers("Info"); }, 2)) << "for who looks at it";
    // Two seconds of growth are left but the soil is nearly dry, so three seconds must not use
    // them up. With humidity at 50 the same three seconds are enough for the harvest.
    Data()->currentDuration = 2;
    Data()->currentHumidity = 0.1f;
    Run(3);
    EXPECT_GT(Data()->currentDuration, 0.5f) << "dry soil stops it";
    Data()->currentHumidity = 50;
    Run(3);
    ASSERT_TRUE(Offers("Harvest"));

    // Rugs fill the bag to the last place, so the harvest has nowhere to go and the plant data
    // must survive the attempt.
    Ref<InventoryManager> bags = InventoryManager::Instance();
    while (!IsBagFull()) bags->AddItem(Asset<BuildSystem::BuildItem>("Build Items/furniture/rug"));
    Plot()->HarvestPlant();
    EXPECT_TRUE(Data()) << "it stays on the plant";
    EXPECT_TRUE(WasToldThat("popup-inventory-full"));
    // Taking out one rug leaves room for the harvest, which fills the bag again.
    bags->DestroyItem("rug", InventoryManager::InventoryTypeEnum::GlobalBag, ItemSourceChangeEnum::System);
    Plot()->HarvestPlant();
    EXPECT_FALSE(Data());
    EXPECT_TRUE(IsBagFull());
    EXPECT_TRUE(Offers("Sow"));
}

TEST_F(GardenTest, WhatWasSownIsThereTheNextDay) {
    Plot()->PlantSeed("Build Items/farming/tree-seeds");
    Data()->currentHumidity = 80;
    const KindOfPlant kind = Data()->plantKind->kind;
    Plot()->FertilizePlant("Build Items/farming/fertilizer");
    // Read after fertilizing, so the comparison after loading also covers the time that the
    // fertilizer saved, which is more than 60.
    const float left = Data()->currentDuration;
    EXPECT_LT(left, Data()->GrowDuration() - 60);
    OfflineDataManager::Instance()->SaveAllData();
    Run(0.5f);
    Restart();
    EnterTown();
    ASSERT_TRUE(Data());
    EXPECT_EQ(Data()->plantKind->kind, kind);
    // The tolerance of 5 covers growth that goes on while the game saves and the town is entered
    // again.
    EXPECT_NEAR(Data()->currentDuration, left, 5);
    EXPECT_TRUE(Offers("Tend"));
}

}  // namespace
