// The fixture most tests stand on: a fresh world without a window, with seeded chance, a data folder of its
// own and time that moves only when the test says so.
//
//     using DoorTest = TestWorld;
//     TEST_F(DoorTest, OpensWhenSteppedOn) {
//         Build(R"([{"name": "Door", "Door": {}, "children": [{"name": "Leaf"}]}])");
//         The<Door>("Door")->Open();
//         Run(1);
//         EXPECT_NEAR(Find("Door/Leaf")->LocalEulerAngles().y, 90, 0.1f);
//     }
//
// A test fails when the game logs an error. One that expects a complaint holds a log::Capture meanwhile:
//     log::Capture log;
//     ...
//     EXPECT_TRUE(log.Has("no such item"));
#pragma once

#include <gtest/gtest.h>

#include <optional>
#include <string>

#include "engine/Log.h"
#include "engine/Time.h"
#include "engine/World.h"

using namespace engine;

class TestWorld : public testing::Test {
  protected:
    TestWorld();
    ~TestWorld() override;

    World& world() { return *world_; }
    /// Ends the world and begins a new one with the same data folder, as closing and reopening the game does.
    void Restart();

    /// Frames of 1/60 s until so many game seconds have passed.
    void Run(float seconds) { world_->Run(seconds); }
    void Frame(int count = 1) {
        for (int i = 0; i < count; ++i) world_->Frame(1.f / 60);
    }
    /// Runs until the condition holds; false when it doesn't within so many seconds.
    template <class Condition>
    bool RunUntil(Condition holds, float atMostSeconds = 10) {
        for (int i = 0; i < int(atMostSeconds * 60) && !holds(); ++i) Frame();
        return holds();
    }

    /// A new object, or a new object with a component of that class.
    Ref<Object> Make(const std::string& name, const Ref<Object>& parent = nullptr) { return world_->Create(name, parent); }
    template <class T>
    Ref<T> Make(const std::string& name, const Ref<Object>& parent = nullptr) {
        return world_->Create(name, parent)->Add<T>();
    }
    /// Loads a list of objects, written as in a scene file, and adds them to what is there.
    void Build(const std::string& objects);
    /// Writes a scene file of the test's own. Answers the name under which the game can load it.
    std::string WriteScene(const std::string& name, const std::string& objects = "[]");

    /// The object of that name or path; the test fails when there is none.
    Ref<Object> Find(const std::string& path) {
        Ref<Object> found = world_->Find(path);
        EXPECT_TRUE(found) << "no object " << path;
        return found;
    }
    template <class T>
    Ref<T> The(const std::string& path) {
        Ref<Object> object = Find(path);
        Ref<T> found = object ? object->Get<T>() : nullptr;
        EXPECT_TRUE(found) << path << " has no such component";
        return found;
    }

    /// Where this test's game writes its files; empty at the start, gone at the end.
    const std::string& DataFolder() const { return folder_; }

  private:
    std::string folder_;
    int errorsBefore_;
    std::optional<World> world_;
};
