/*
 * Checks that preferences reach the data folder and are found there again: each test writes
 * values, has the store read anew and compares what comes back.
 */
#include "engine/Preferences.h"

#include <filesystem>
#include <fstream>

#include "TestWorld.h"

class PreferencesTest : public TestWorld {
  protected:
    /// As the next run of the program would find them.
    void ReadAnew() { SetDataFolder(DataFolder()); }
};

TEST_F(PreferencesTest, OutliveTheProgramWithTheirKinds) {
    Preferences::SetInt("HasSetLanguageFirstTime", 1);
    Preferences::SetFloat("sway", 0.1f);
    Preferences::SetString("rebinds", R"({"bindings": ["é"]})");
    Preferences::SetString("old", "x");
    Preferences::Delete("old");
    ReadAnew();
    EXPECT_EQ(Preferences::GetInt("HasSetLanguageFirstTime"), 1);
    EXPECT_EQ(Preferences::GetFloat("sway"), 0.1f);
    EXPECT_EQ(Preferences::GetString("rebinds"), R"({"bindings": ["é"]})");
    EXPECT_FALSE(Preferences::Has("old"));
    EXPECT_EQ(Preferences::GetInt("rebinds", 7), 7) << "another kind of value reads as absent";
}

TEST_F(PreferencesTest, ABrokenFileIsKeptAsideAndTheGameGoesOn) {
    // The temporary stream closes at the end of this statement, so the cut-off JSON is on disk
    // before the store reads it.
    std::ofstream(DataFolder() + "/preferences.json") << "{\"a\": ";
    ReadAnew();
    log::Capture log;
    EXPECT_EQ(Preferences::GetInt("a", 3), 3);
    EXPECT_TRUE(log.Has("preferences"));
    EXPECT_TRUE(std::filesystem::exists(DataFolder() + "/preferences.json.broken"));
    // A write after the failed read has to give a readable file again, which the next reading
    // proves.
    Preferences::SetInt("a", 4);
    ReadAnew();
    EXPECT_EQ(Preferences::GetInt("a"), 4);
}
