/*
 * Checks that placed objects come back from saved records and that saving writes them out again
 * with position, rotation and state. Records reach the storage in two ways: Begin() puts them into
 * the save hub under the storage's scene name, or a test passes them to LoadListGroundedItem().
 * Loading is spread over frames and saving yields nothing until it ends, so the tests wait for it,
 * or run some frames, before they look at the result.
 */
#include "core/GameManager.h"
#include "interaction/IItemProperties.h"
#include "interaction/PickablesScript.h"
#include "interaction/PlacedObjectStorage.h"
#include "interaction/building/BuildItem.h"
#include "persistence/OfflineDataManager.h"
#include "TestWorld.h"

/// Remembers one word; "broken" can't be restored.
class WordKeeper : public Component, public IItemProperties {
    COMPONENT(WordKeeper, Component);

  public:
    std::string word = "new";
    std::string GetItemProperties() const override { return word; }
    void SetItemProperties(const std::string& itemProperties) override {
        // Thrown before the assignment, so `word` stays "new" when the restore fails.
        if (itemProperties == "broken") throw std::runtime_error("it is broken");
        word = itemProperties;
    }
};
DESCRIBE(WordKeeper) {}

class PlacedObjectStorageTest : public TestWorld {
  protected:
    /// `saved`: what the save holds for the scene.
    void Begin(const std::vector<ItemGroundedWithPropertiesSaveData>& saved = {}) {
        Ref<OfflineDataManager> hub = OfflineDataManager::Instance();
        ASSERT_TRUE(RunUntil([&] { return hub->hasFinishedLoadSaveFile; }));
        // The storage stands at x 5, so local and world positions differ: a record at x 1 stands
        // at 6 in the world, and saving the world position would be noticed.
        Build(R"([{"name": "Placed", "position": [5, 0, 0], "PlacedObjectStorage": {"saveGroundObjInThisScene": true}}])");
        storage = The<PlacedObjectStorage>("Placed");
        // The scene's name comes from the storage, so this has to follow Build(). No frame runs
        // between the two, and an empty list leaves the save untouched.
        if (!saved.empty()) hub->SaveListItemGround(storage->SceneName(), saved);
        GameManager::Instance();
    }
    static ItemGroundedWithPropertiesSaveData Record(const std::string& id, Vec3 place, const std::string& properties = "") {
        ItemGroundedWithPropertiesSaveData record;
        record.ItemID = id;
        record.LocalPosition = place;
        // A quarter turn, so that a rotation lost on the way through load and save shows.
        record.LocalEulerAngle = Vec3(0, 90, 0);
        record.ItemPropeties = properties;
        return record;
    }
    // The `true` takes in hidden objects too; without it a thing that failed to restore would not
    // be counted.
    int Things() { return int(storage->object()->GetAllInChildren<PickablesScript>(true).size()); }
    Ref<PlacedObjectStorage> storage;
};

TEST_F(PlacedObjectStorageTest, BringsThingsBackInBatchesAndSavesNothingMeanwhile) {
    // 41 makes two full batches of 20 and one left over.
    Begin(std::vector(41, Record("stool", {1, 0, 0})));
    bool told = false;
    PlacedObjectStorage::WaitUntilInitialize(nullptr, [&] { told = true; });
    std::vector<int> steps;
    // The limit of 600 frames ends the test if the callback never comes.
    while (!told && steps.size() < 600) {
        Frame();
        // Notes a count when it differs from the last one, so the number of frames between two
        // batches doesn't matter.
        if (steps.empty() || Things() != steps.back()) steps.push_back(Things());
        // An empty optional means "not ready", which differs from an empty list: a half-loaded
        // scene must not replace the full save.
        if (!told) EXPECT_FALSE(storage->SaveListGroundedItem());
    }
    EXPECT_EQ(steps, (std::vector{0, 20, 40, 41}));
    auto saved = storage->SaveListGroundedItem();
    ASSERT_TRUE(saved);
    ASSERT_EQ(saved->size(), 41u);
    EXPECT_NEAR(saved->front().LocalPosition.x, 1, 0.001f);
    EXPECT_NEAR(saved->front().LocalEulerAngle.y, 90, 0.01f);
}

TEST_F(PlacedObjectStorageTest, WhatCantBeRestoredIsHiddenAndKeepsItsState) {
    Begin();
    // Items come from files: one that remembers a word stands in for all that have a state.
    auto stool = Assets::Load<BuildSystem::BuildItem>("Build Items/furniture/stool");
    // Added to the template's original, so the copies that the storage makes from it have the
    // component as well.
    stool->templatePath->original->Add<WordKeeper>();
    log::Capture log;
    // One record that works, one whose state throws, and one whose item doesn't exist.
    storage->LoadListGroundedItem(
        {Record("stool", {0, 0, 0}, "hello"), Record("stool", {1, 0, 0}, "broken"), Record("no such thing", {2, 0, 0})});
    ASSERT_TRUE(RunUntil([&] { return storage->IsFinishLoading(); }));
    EXPECT_TRUE(log.Has("ERROR SET PROP LOAD PICKABLE stool"));
    EXPECT_TRUE(storage->ShowPopupErrorLoad());
    // Without `true` this counts active objects: the stool that failed is there but hidden.
    EXPECT_EQ(storage->object()->GetAllInChildren<PickablesScript>().size(), 1u);
    auto saved = *storage->SaveListGroundedItem();
    ASSERT_EQ(saved.size(), 2u);
    EXPECT_EQ(saved[0].ItemPropeties, "hello");
    // The component itself still says "new", so this word can only come from the loaded record. A
    // failed restore must not cost the player the saved state. The unknown item leaves no record,
    // hence two.
    EXPECT_EQ(saved[1].ItemPropeties, "broken");
}

TEST_F(PlacedObjectStorageTest, KeepsOnlyWhatStandsInItsAreas) {
    Build(R"([
        {"name": "Placed", "PlacedObjectStorage": {"saveGroundObjInThisScene": true,
            "areasToSavePlacedObject": [{"areaBoundaryTopLeft": "NW", "areaBoundaryBotRight": "SE"}]},
         "children": [{"template": "furniture/stool", "name": "In", "position": [0, 0, 0]}]},
        {"name": "NW", "position": [-2, 0, 2]}, {"name": "SE", "position": [2, 0, -2]}])");
    storage = The<PlacedObjectStorage>("Placed");
    // Loading nothing still counts as a load; saving gives no list before one has finished.
    storage->LoadListGroundedItem({});
    Frame(3);
    EXPECT_FALSE(storage->ShouldShowPopUpWarning());
    // The corners span -2 to 2 in x and z, and the comparison is strict, so x 2 is already out.
    // Such a thing causes the warning and is left out of the save.
    Find("In")->SetPosition({2, 0, 0});  // on the line is outside
    EXPECT_TRUE(storage->ShouldShowPopUpWarning());
    EXPECT_TRUE(storage->SaveListGroundedItem()->empty());
    Find("In")->SetPosition({0, -2000000, 0});
    EXPECT_FALSE(storage->ShouldShowPopUpWarning()) << "what fell out of the world is lost already";
}

TEST_F(PlacedObjectStorageTest, WhatWasInTheAirFallsOnAndTheRestStandsStill) {
    // The top of the floor is at y 0 (-0.5 plus half of 1), and it reaches from x -5 to 15, under
    // all three things.
    Build(R"([{"name": "Floor", "position": [5, -0.5, 0], "BoxCollider": {"size": [20, 1, 20]}}])");
    Begin({Record("stool", {0, 2, 0}), Record("stool", {2, 0, 0}), Record("game-poster", {4, 2, 0})});
    ASSERT_TRUE(RunUntil([&] { return storage->IsFinishLoading(); }));
    Run(2);
    auto saved = *storage->SaveListGroundedItem();
    ASSERT_EQ(saved.size(), 3u);
    EXPECT_NEAR(saved[0].LocalPosition.y, 0, 0.05f);
    // The tolerance is much tighter than for the stool that fell: one that stood on the floor must
    // not be moved by physics at all.
    EXPECT_NEAR(saved[1].LocalPosition.y, 0, 0.001f);
    EXPECT_NEAR(saved[2].LocalPosition.y, 2, 0.001f) << "it hangs on a wall";
}
