// What players notice on their way: pictures on a motorcycle through the town, and waiting for a scene.
// PICTURE=file keeps the ride's last picture.
#include <filesystem>

#include "Drawing.h"
#include "core/GameManager.h"
#include "engine/Log.h"
#include "engine/Preferences.h"
#include "engine/input/Input.h"
#include "engine/render/Display.h"
#include "engine/ui/Ui.h"
#include "quests/QuestManager.h"
#include "ui/GameUIScreensManager.h"
#include "world/motorcycle/MotorcycleControllerScript.h"
#include "world/motorcycle/MotorcycleManager.h"

namespace {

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
    DrawFrames(state, world, *display, [&] { world.Frame(kFrame); }, 0);
    Input::SetAxis("Movement", {0, 0});
    state.counters["metres"] = Distance(start->Position(), motors->SpawnedMotor()->object()->Position());
}
BENCHMARK(MotorcycleRide)->Unit(benchmark::kMillisecond)->UseRealTime()->MeasureProcessCPUTime()->Iterations(240);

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

/// The first time is the slowest: pictures of all that is sold, and of the town from above.
void ScreenIsOpened(benchmark::State& state) {
    const char* const kScreens[] = {"bag", "map", "journal", "tablet", "Everything shop app", "Upgrade app"};
    std::unique_ptr<Display> display = BeginAnew();
    if (!display) return state.SkipWithError("no display");
    World world;
    world.LoadScene("Town");
    world.Run(1);
    Ref<GameUIScreensManager> screens = GameUIScreensManager::Instance();
    const std::string screen = kScreens[state.range(0)];
    auto open = [&] {
        if (screen == "bag") return screens->OpenInventoryScreen();
        if (screen == "map") return screens->OpenMapScreen();
        if (screen == "journal") return screens->OpenQuestLogScreen();
        if (screen == "tablet") return screens->OpenTablet(true);
        Ui::Tap(screens->object()->FindDeep(screen));
    };
    auto draw = [&] { world.Frame(kFrame); };
    if (screen.ends_with(" app")) screens->OpenTablet(true);
    for (int i = 0; i < 60; ++i) draw(), display->Present();
    bool isOpen = false;
    DrawFrames(state, world, *display, [&] {
        if (!std::exchange(isOpen, true)) open();
        draw();
    }, 0);
    state.SetLabel(screen);
}
BENCHMARK(ScreenIsOpened)->DenseRange(0, 5)->Unit(benchmark::kMillisecond)->UseRealTime()->Iterations(60);

}  // namespace
