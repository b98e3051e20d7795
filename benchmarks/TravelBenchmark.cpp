// What players notice on their way: pictures on a motorcycle through the town, and waiting for a scene.
// PICTURE=file keeps the ride's last picture.
#include <benchmark/benchmark.h>

#include <algorithm>
#include <chrono>
#include <cstdlib>
#include <filesystem>
#include <vector>

#include "core/GameManager.h"
#include "engine/Log.h"
#include "engine/Preferences.h"
#include "engine/input/Input.h"
#include "engine/render/Display.h"
#include "quests/QuestManager.h"
#include "world/motorcycle/MotorcycleControllerScript.h"
#include "world/motorcycle/MotorcycleManager.h"

namespace {

constexpr float kFrame = 1.f / 60;

std::unique_ptr<Display> BeginAnew() {
    QuestManager::newGamesAreTaught = false;  // the first day keeps the venue shut and the player on foot
    log::SetLeast(log::Level::Warning);
    std::filesystem::path folder = std::filesystem::temp_directory_path() / "lanora-benchmark-travel";
    std::filesystem::remove_all(folder);
    SetDataFolder(folder.string());
    Display::Options options;
    options.window = false;
    return Display::Open(options);
}

/// Along the main street at full throttle. The slowest pictures are what stumbles.
void MotorcycleRide(benchmark::State& state) {
    std::unique_ptr<Display> display = BeginAnew();
    if (!display) return state.SkipWithError("no display");
    World world;
    world.LoadScene("Town");
    world.Run(1);
    Ref<MotorcycleManager> motors = MotorcycleManager::Instance();
    motors->UnlockMotor("motor-default", true);
    motors->SpawnMotor("motor-default", true);
    world.Run(1);
    if (!motors->SpawnedMotor()) return state.SkipWithError("no motorcycle");
    Ref<Object> start = world.Create("Start");
    start->SetPose({30, 0, -0.8f}, FromEuler({0, 90, 0}));
    motors->SpawnedMotor()->TeleportMotor(start);
    motors->SpawnedMotor()->Interacted();
    for (int i = 0; i < 120; ++i) {
        world.Frame(kFrame);
        display->Present();
    }
    if (!motors->IsPlayerInMotor()) return state.SkipWithError("nobody rides");
    Input::SetAxis("Movement", {0, 1});
    std::vector<double> times;
    for (auto _ : state) {
        auto begin = std::chrono::steady_clock::now();
        world.Frame(kFrame);
        display->Present();
        times.push_back(std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - begin).count());
    }
    Input::SetAxis("Movement", {0, 0});
    std::sort(times.begin(), times.end());
    state.counters["metres"] = Distance(start->Position(), motors->SpawnedMotor()->object()->Position());
    state.counters["slowest 1%"] = times[times.size() * 99 / 100];
    state.counters["slowest"] = times.back();
    if (const char* file = std::getenv("PICTURE")) display->SavePng(file);
}
BENCHMARK(MotorcycleRide)->Unit(benchmark::kMillisecond)->UseRealTime()->MeasureProcessCPUTime()->Iterations(300);

/// From the menu to the town, to the cinema and back, each until its first picture.
void SceneIsOpened(benchmark::State& state) {
    std::unique_ptr<Display> display = BeginAnew();
    if (!display) return state.SkipWithError("no display");
    World world;
    const char* const scenes[] = {"MainMenu", "Town", "Cinema", "Town"};
    auto open = [&](const char* scene) {
        world.LoadScene(scene);
        do {
            world.Frame(kFrame);
        } while (GameManager::HasInstance() && !GameManager::Instance()->isFinishLoading);
        display->Present();
    };
    for (int i = 0; i < state.range(0); ++i) open(scenes[i]);
    for (auto _ : state) open(scenes[state.range(0)]);
    state.SetLabel(scenes[state.range(0)]);
}
BENCHMARK(SceneIsOpened)->DenseRange(0, 3)->Unit(benchmark::kMillisecond)->UseRealTime()->Iterations(1);

}  // namespace
