/*
 * Gives each test its own world and temporary data folder, and writes scene files there for the
 * game to load. The folder is set before the world is made and outlives a Restart. The destructor
 * removes it after the world has ended.
 */
#include "TestWorld.h"

#include <unistd.h>

#include <filesystem>
#include <fstream>

#include "engine/Preferences.h"
#include "engine/Random.h"

TestWorld::TestWorld() : errorsBefore_(log::ErrorCount()) {
    static int count = 0;
    // The process id separates test runs side by side, the counter the tests within one process.
    folder_ = std::filesystem::temp_directory_path() / fmt::format("lanora-test-{}-{}", getpid(), ++count);
    std::filesystem::create_directories(folder_);
    SetDataFolder(folder_);
    world_.emplace();
    Random::Seed(1);
}

TestWorld::~TestWorld() {
    // Ended before the count, so that errors logged during shutdown fail the test too.
    world_.reset();
    EXPECT_EQ(log::ErrorCount(), errorsBefore_) << "the game logged an error";
    std::error_code ignored;
    std::filesystem::remove_all(folder_, ignored);
}

void TestWorld::Restart() {
    world_.reset();
    world_.emplace();
    Random::Seed(1);
}

std::string TestWorld::WriteScene(const std::string& name, const std::string& objects) {
    std::filesystem::path file = std::filesystem::path(folder_) / (name + ".json");
    // The stream is a temporary, so the file is closed before Build loads it.
    std::ofstream(file) << "{\"objects\": " << objects << "}";
    // Scenes are named by their path below scenes/, wherever that leads.
    std::filesystem::path scenes = std::filesystem::absolute(Assets::FilePath("scenes"));
    return file.lexically_relative(scenes.lexically_normal()).replace_extension();
}

void TestWorld::Build(const std::string& objects) {
    EXPECT_TRUE(world_->LoadScene(WriteScene("Test scene", objects), LoadMode::Additive));
}
