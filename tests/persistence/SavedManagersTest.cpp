/*
 * Checks that objects which keep part of the save are loaded and saved as scenes change, while the
 * hub with the data lives on. TestDiary stands for such an object and keeps its word in
 * lanoraName. The tests fill that field, enter a scene, wait until its GameManager has finished
 * loading, then change the word and save.
 */
#include "TestWorld.h"
#include "core/GameManager.h"
#include "core/SingletonSceneSpecific.h"
#include "persistence/OfflineDataManager.h"

/// Keeps one word, as managers do.
struct TestDiary : SingletonSceneSpecific<TestDiary>, ISaved {
    COMPONENT(TestDiary, SingletonSceneSpecific);

  public:
    std::string word = "new";
    // Static, so that a test can set it before the diary exists.
    static inline bool breaks = false;
    SaveTurn Turn() const override { return SaveTurn::Other; }
    void LoadFrom(OfflineDataManager& hub) override {
        word = hub.lanoraName;
        // The word is already taken over when this makes the load fail, as in a load that breaks
        // halfway.
        if (breaks) object()->Parent()->Get<GameManager>()->PlaySceneBGM();
    }
    void SaveTo(OfflineDataManager& hub) override { hub.lanoraName = word; }
};
DESCRIBE(TestDiary) {}

class SavedManagersTest : public TestWorld {
  protected:
    void Enter(const std::string& scene) {
        ASSERT_TRUE(world().LoadScene(WriteScene(scene, R"([{"name": "Game", "GameManager": {}}])")));
        ASSERT_TRUE(RunUntil([] { return GameManager::Instance()->isFinishLoading; }));
    }
    std::string Saved() {
        OfflineDataManager::Instance()->SaveAllData();
        return OfflineDataManager::Instance()->lanoraName;
    }
};

TEST_F(SavedManagersTest, AManagerMadeDuringTheGameLoadsFirstAndIsSavedInEveryScene) {
    OfflineDataManager::Instance();
    Frame();
    OfflineDataManager::Instance()->lanoraName = "home";
    Enter("town");
    EXPECT_EQ(TestDiary::Instance()->word, "home");
    TestDiary::Instance()->word = "beach";
    EXPECT_EQ(Saved(), "beach");
    // The diary belongs to one scene. The new one must load "beach" from the hub and then be the
    // one that is saved.
    Enter("school");
    EXPECT_EQ(TestDiary::Instance()->word, "beach");
    TestDiary::Instance()->word = "roof";
    EXPECT_EQ(Saved(), "roof");
}

TEST_F(SavedManagersTest, WhoseLoadFailedIsNotSavedOverTheGoodData) {
    OfflineDataManager::Instance();
    Frame();
    OfflineDataManager::Instance()->lanoraName = "good";
    {
        log::Capture log;
        TestDiary::breaks = true;
        Enter("town");
        TestDiary::Instance()->word = "half";
        TestDiary::breaks = false;
        EXPECT_TRUE(log.Has("TestDiary: Load"));
    }
    // Saving leaves out the diary whose load failed, so its "half" doesn't reach the hub.
    EXPECT_EQ(Saved(), "good");
    Enter("school");
    EXPECT_EQ(TestDiary::Instance()->word, "good");
}
