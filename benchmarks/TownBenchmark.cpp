// How fast the real town runs without a window: empty handed, and on an evening with forty stations in use.
#include <benchmark/benchmark.h>

#include <filesystem>

#include "core/GameManager.h"
#include "engine/Log.h"
#include "engine/Preferences.h"
#include "interaction/PickablesScript.h"
#include "venue/LanoraManager.h"
#include "venue/customers/CustomerSpawnerScript.h"
#include "venue/stations/LanoraTableScript.h"

namespace {

constexpr float kFrame = 1.f / 60;

/// Four rows of ten desks, each with a chair before it.
void Furnish(World& world, int stations) {
    Ref<Object> venue = world.Find("Venue");
    for (int i = 0; i < stations; ++i) {
        Vec3 at{-7.f + 1.55f * float(i % 10), 0.1f, -1.2f - 1.9f * float(i / 10)};
        auto put = [&](const char* thing, Vec3 offset) {
            Ref<Object> made = world.Copy(Asset<Template>(std::string("stations/") + thing), venue->ToWorld(at + offset),
                                          venue->Rotation(), world.Find("Placed Things"));
            made->Get<PickablesScript>()->OnPlaced();
        };
        put("pc-table", {});
        for (const char* part : {"pc-monitor", "pc-keyboard", "pc-mouse", "pc-tower"}) put(part, {0, 0.76f, 0});
        put("pc-chair", {0, 0, 0.6f});
    }
}

void TownFrame(benchmark::State& state) {
    log::SetLeast(log::Level::Warning);
    std::filesystem::path folder = std::filesystem::temp_directory_path() / "lanora-benchmark-town";
    std::filesystem::remove_all(folder);  // what the last run saved stands there otherwise
    SetDataFolder(folder.string());
    World world;
    world.LoadScene("Town");
    world.Run(1);
    Furnish(world, int(state.range(0)));
    Ref<CustomerSpawnerScript> spawner = CustomerSpawnerScript::Instance();
    spawner->maxCustSpawnInARow = {40, 40};
    int playing = 0;
    for (int seconds = 0; seconds < 90 && state.range(0) > 0; ++seconds) {
        world.Run(1);
        playing = 0;
        for (const auto& station : LanoraManager::Instance()->Stations(StationKind::PC)) {
            if (station->State() == PCState::WaitBilling) station->AcceptBilling();
            playing += station->State() == PCState::InUse;
        }
    }
    for (auto _ : state) world.Frame(kFrame);
    state.counters["playing"] = playing;
    state.counters["times real time"] =
        benchmark::Counter(double(kFrame) * double(state.iterations()), benchmark::Counter::kIsRate);
}
BENCHMARK(TownFrame)->Arg(0)->Arg(40)->Unit(benchmark::kMillisecond)->Iterations(600);

}  // namespace
