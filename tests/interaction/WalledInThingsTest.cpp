/*
 * Puts eight cardboard boxes into the town's saved ground list, enters the town and looks at where
 * the storage holds them afterwards. The boxes inside the hat and the street house must have been
 * moved, the other six must lie where they were saved. The list has to be saved before EnterTown,
 * so that the town begins with the boxes.
 */
#include "TownWorld.h"
#include "engine/navigation/Navigation.h"
#include "interaction/PickablesScript.h"
#include "interaction/PlacedObjectStorage.h"
#include "persistence/OfflineDataManager.h"

class WalledInThingsTest : public TownWorld {};

TEST_F(WalledInThingsTest, WhatLiesInsideAHouseThatWasBuiltLaterIsBroughtOut) {
    struct Case {
        const char* where;
        Vec3 at;
        bool isMoved;
    };
    const Case cases[] = {
        {"the witch's hat", {-39, 0, 48}, true}, {"a house of the street", {37, 0, 11}, true},
        {"the grass", {-30, 0, 30}, false},      {"the venue", {5, 0.1f, 3}, false},
        {"the player's home", {-18, 0.32f, 9}, false}, {"an open shop", {-13, 0.2f, -9}, false},
        {"a tree's shade", {4, 0, 42}, false},   {"the pier", {150, 0.1f, 0}, false},
    };
    std::vector<ItemGroundedWithPropertiesSaveData> saved;
    for (const Case& c : cases) {
        saved.emplace_back().ItemID = "cardboard-box";
        saved.back().LocalPosition = c.at;
    }
    Ref<OfflineDataManager> hub = OfflineDataManager::Instance();
    ASSERT_TRUE(RunUntil([&] { return hub->hasFinishedLoadSaveFile; }));
    hub->SaveListItemGround("Town", saved);
    EnterTown();
    Ref<PlacedObjectStorage> storage = PlacedObjectStorage::Instance();
    ASSERT_TRUE(RunUntil([&] { return storage->IsFinishLoading(); }));
    Run(1);
    auto now = *storage->SaveListGroundedItem();
    // Other things of the town may be in the list too. What remains is matched to the cases by
    // index, so it must keep the order of saving.
    std::erase_if(now, [](const auto& one) { return one.ItemID != "cardboard-box"; });
    ASSERT_EQ(now.size(), std::size(cases));
    for (size_t i = 0; i < now.size(); ++i) {
        SCOPED_TRACE(cases[i].where);
        Vec3 moved = Vec3(now[i].LocalPosition) - cases[i].at;
        // Height is left out, so a box that only settles or drops does not count as moved.
        moved.y = 0;
        EXPECT_EQ(glm::length(moved) > 0.5f, cases[i].isMoved) << now[i].LocalPosition.x << " " << now[i].LocalPosition.z;
    }
}
