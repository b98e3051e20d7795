// What saving costs the game, and what loading costs the start, in a town full of things.
#include <benchmark/benchmark.h>
#include <unistd.h>

#include <filesystem>

#include "engine/Log.h"
#include "engine/Preferences.h"
#include "engine/Random.h"
#include "persistence/LocalSaveFile.h"
#include "persistence/OfflineDataManager.h"

using namespace engine;

namespace {

constexpr int kPlacedObjects = 500;

/// A game long played, in a folder of its own.
class PlayedGame {
  public:
    PlayedGame() {
        log::SetLeast(log::Level::Warning);
        // The process number keeps two runs at the same time from sharing a folder, which the
        // destructor of one would delete under the other.
        folder_ = std::filesystem::temp_directory_path() / fmt::format("lanora-benchmark-{}", getpid());
        std::filesystem::create_directories(folder_);
        SetDataFolder(folder_);
        // Made only once the data folder is set, so that what the world reads or writes belongs to
        // this folder.
        world_.emplace();
        Ref<OfflineDataManager> hub = OfflineDataManager::Instance();
        world_->Frame(0.016f);
        std::vector<ItemGroundedWithPropertiesSaveData> placed(kPlacedObjects);
        for (auto& item : placed) {
            item.ItemID = "gaming-pc-table-deluxe";
            item.LocalPosition = Random::InSphere() * 40.f;
            item.LocalEulerAngle = Vec3(0, Random::Range(0.f, 360.f), 0);
            item.ItemPropeties = R"({"tier":2,"parts":["monitor-wide","tower-gaming","mouse"],"broken":false})";
        }
        hub->SaveListItemGround("Town", placed);
        hub->questDataList.assign(300, {"Story4-26", 1, true});
        hub->achievementDataList.assign(60, {"BuyItem", 100, false});
        hub->chestDataList.assign(10, {"chest", {20, {{{"apple"}, 3}, ""}}});
    }
    ~PlayedGame() {
        // Members would be destroyed only after this body, so the world is ended by hand while its
        // folder still exists.
        world_.reset();
        std::filesystem::remove_all(folder_);
    }

  private:
    std::string folder_;
    std::optional<World> world_;
};

/// On the main thread; the worker writes meanwhile.
void Save(benchmark::State& state) {
    // Must come before the hub is fetched, as it makes the world in which the hub lives.
    PlayedGame game;
    Ref<OfflineDataManager> hub = OfflineDataManager::Instance();
    // Waiting for this save lets the next one start with the first fully written.
    hub->SaveAllData();
    LocalSaveFile::WaitUntilWritten();
    hub->SaveAllData();
    for (auto _ : state) {
        hub->SaveAllData();
        state.PauseTiming();
        // Untimed, and needed so that a round doesn't start while the worker still writes the one
        // before.
        LocalSaveFile::WaitUntilWritten();
        state.ResumeTiming();
    }
}
BENCHMARK(Save)->Unit(benchmark::kMillisecond);

void Load(benchmark::State& state) {
    PlayedGame game;
    Ref<OfflineDataManager> hub = OfflineDataManager::Instance();
    std::string text = ToText<PlayerData_Storage>(*hub);
    // No file is read: the hub's own text is loaded each time over the data it was made from.
    for (auto _ : state) hub->LoadOfflineJsonData(text);
}
BENCHMARK(Load)->Unit(benchmark::kMillisecond);

}  // namespace
