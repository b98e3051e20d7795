// Loads everything that designers made and fails on every complaint: a key that no component has, a name that
// leads nowhere, a missing picture, sound or text. Each complaint names file, object and key.
#include <set>

#include "TestWorld.h"
#include "engine/render/Model.h"

namespace {

class ContentTest : public TestWorld {
  protected:
    /// Loads one file and tells what was complained about, once each.
    template <class Load>
    void Check(const std::string& file, Load&& load) {
        std::set<std::string> complaints;
        {
            log::Capture log;
            if (!load()) log.lines.push_back(file + " can't be loaded");
            complaints.insert(log.lines.begin(), log.lines.end());
        }
        for (const std::string& complaint : complaints) {
            if (told_.insert(complaint).second) ADD_FAILURE() << complaint;
        }
    }

  private:
    std::set<std::string> told_;  ///< what a template gets wrong is wrong in every copy
};

TEST_F(ContentTest, DataFiles) {
    for (const std::string& path : Assets::List("", ".json")) {
        if (path.starts_with("scenes/") || path.starts_with("templates/")) continue;
        // Tables that have a reader of their own have no type.
        bool described = false;
        Check(path, [&] {
            return ParseText(Assets::ReadFile(path + ".json"), path, true, [&](const Reader& in) { described = in.Has("type"); });
        });
        if (!described) continue;
        Check(path, [&] {
            std::shared_ptr<DataAsset> data = Assets::LoadData(path);
            // Its colours and the models inside it are looked up when it is built.
            if (auto* model = dynamic_cast<Model*>(data.get())) model->GetMesh();
            return data != nullptr;
        });
    }
}

TEST_F(ContentTest, Templates) {
    for (const std::string& path : Assets::List("templates", ".json")) {
        std::string name = path.substr(path.find('/') + 1);
        Check(path, [&] { return Assets::Load<Template>(name) != nullptr; });
    }
}

TEST_F(ContentTest, Scenes) {
    std::vector<std::string> scenes = Assets::List("scenes", ".json");
    EXPECT_FALSE(scenes.empty());
    for (const std::string& path : scenes) {
        Check(path, [&] {
            if (!world().LoadScene(path.substr(path.find('/') + 1))) return false;
            Frame(3);  // what is looked up by name at the start is part of it
            return true;
        });
    }
}

}  // namespace
