// The venue's ten rooms as they stand in the town.
#include "TownWorld.h"
#include "engine/navigation/NavPath.h"
#include "engine/navigation/Navigation.h"
#include "core/LevelXPManager.h"
#include "interaction/PlacedObjectStorage.h"
#include "persistence/OfflineDataManager.h"
#include "venue_services/LanoraUpgradeManager.h"

namespace {

using VenueRoomsTest = TownWorld;

TEST_F(VenueRoomsTest, WhatStoodInTheSmallerVenueStandsThereStill) {
    std::vector<ItemGroundedWithPropertiesSaveData> before;
    // Things 0 to 29 stand in three rows of ten, 1.75 apart and 2 deep. Thing 13, for example, is
    // at x = -8 + 1.75 * 3 = -2.75 and z = 10.2 + 2 = 12.2.
    for (int i = 0; i < 40; ++i) {
        ItemGroundedWithPropertiesSaveData one;
        one.ItemID = i % 2 ? "plant-pot" : "stool";
        // Four rows from the windows back into the old store room, in the world's frame.
        one.LocalPosition = Vec3(-8.f + 1.75f * float(i % 10), 0.19f, 10.2f + (i < 30 ? 2.f * float(i / 10) : 0));
        // The last ten replace that place with a tighter row, half a unit apart, at z = 18.6.
        if (i >= 30) one.LocalPosition = Vec3(-8.f + 0.5f * float(i % 10), 0.19f, 18.6f);
        // Steps of 9 degrees give the 40 things different angles from 0 to 351.
        one.LocalEulerAngle = Vec3(0, float(i * 9), 0);
        before.push_back(one);
    }
    Ref<OfflineDataManager> hub = OfflineDataManager::Instance();
    // The list is written after the save file has been read, so that loading can't replace it, and
    // before the town is entered, because the town places its things from it.
    ASSERT_TRUE(RunUntil([&] { return hub->hasFinishedLoadSaveFile; }));
    hub->SaveListItemGround("Town", before);
    EnterTown();
    // Time for the things to settle: one that was pushed out by a wall or fell through the floor
    // would show up in the distances below.
    Run(2);
    auto after = The<PlacedObjectStorage>("Placed Things")->SaveListGroundedItem();
    // Both checks must stop the test, since the loop reads through this result and uses the index
    // for both lists.
    ASSERT_TRUE(after);
    ASSERT_EQ(after->size(), before.size());
    for (size_t i = 0; i < before.size(); ++i) {
        EXPECT_EQ((*after)[i].ItemID, before[i].ItemID);
        // The order must be kept too, because things are compared by index. The small tolerance
        // allows for rounding and settling but not for a shift.
        EXPECT_LT(Distance(Vec3((*after)[i].LocalPosition), Vec3(before[i].LocalPosition)), 0.02f) << i;
    }
}

TEST_F(VenueRoomsTest, GuestsFindTheirWayIntoEveryRoomThatIsOpen) {
    EnterTown();
    Ref<Object> venue = Find("Venue");
    // The way starts at a fixed point of the town, while the goal is given in the venue's own
    // frame and turned into the world's. A path that ends short of the goal counts as no way.
    auto leads = [&](Vec3 place) {
        return Navigation::FindPath(Vec3(26, 0.1f, 5.2f), venue->ToWorld(place)).IsComplete();
    };
    // The Lt2 rooms lie at a height of 3.65, so their paths have to climb the stairs as well.
    const struct {
        LanoraRoomIDEnum room;
        Vec3 place;
    } rooms[] = {{LanoraRoomIDEnum::Lt1Kanan, {-5, 0.1f, -19}},
                 {LanoraRoomIDEnum::Lt1Kiri, {5, 0.1f, -19}},
                 {LanoraRoomIDEnum::Lt2Kanan, {-6, 3.65f, -7}},
                 {LanoraRoomIDEnum::Lt2Kiri, {6, 3.65f, -7}}};
    // These three must be reachable before anything is bought.
    EXPECT_TRUE(leads({3, 0.1f, -15}));    // the arcade
    EXPECT_TRUE(leads({0, 3.65f, -6}));    // up the stairs
    EXPECT_TRUE(leads({5, 3.65f, -1.8f})); // the balcony
    Ref<LanoraUpgradeManager> upgrades = LanoraUpgradeManager::Instance();
    // The closed rooms are tried first; without that, the success below could come from walls that
    // never blocked anyone.
    for (const auto& one : rooms) EXPECT_FALSE(leads(one.place)) << EnumName(one.room);
    // Money and level are raised well beyond need, so that neither stands in the way of the
    // purchases.
    GameManager::Instance()->SetMoneyLp(1000000);
    LevelXPManager::Instance()->currPlayerLevel = 20;
    for (const auto& one : rooms) ASSERT_TRUE(upgrades->UnlockRoom(one.room)) << EnumName(one.room);
    // The ways are asked for again only after some time, so that navigation can take in what the
    // rooms opened.
    Run(3);
    for (const auto& one : rooms) EXPECT_TRUE(leads(one.place)) << EnumName(one.room);
}

// The paths start from one point in town and must arrive completely, so a gap in a street or on
// the pier shows up under the name of the place it cuts off.
TEST_F(VenueRoomsTest, StreetsAndThePierLeadToEveryEndOfTown) {
    EnterTown();
    const std::pair<const char*, Vec3> ends[] = {{"lighthouse", {184, 0, 0}}, {"town hall", {23.5f, 0, 64}}, {"Plaza", {66, 0, 30}},
                                                 {"cemetery", {-54.3f, 0, 45}}, {"bus garage", {-55.4f, 0, -18}}, {"south road", {0, 0, -64}}, {"beach", {130, 0, 50}}};
    for (const auto& [name, place] : ends) EXPECT_TRUE(Navigation::FindPath({-20, 0, 1.5f}, place).IsComplete()) << name;
}

}  // namespace
