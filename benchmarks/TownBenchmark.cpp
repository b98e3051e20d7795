// How fast the real town runs without a window: empty handed, and on an evening with forty stations in use.
#include <filesystem>

#include "Drawing.h"
#include "core/GameManager.h"
#include "events/DayNightManager.h"
#include "events/EventManager.h"
#include "ui/GameUIScreensManager.h"
#include "engine/ui/Ui.h"
#include "engine/Log.h"
#include "engine/Preferences.h"
#include "engine/render/Camera.h"
#include "interaction/PickablesScript.h"
#include "quests/QuestManager.h"
#include "venue/LanoraManager.h"
#include "venue/customers/CustomerSpawnerScript.h"
#include "venue/stations/LanoraTableScript.h"

namespace {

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

/// The town with so many stations in use.
class Evening {
  public:
    explicit Evening(int stations) {
        QuestManager::newGamesAreTaught = false;  // the first day keeps the venue shut and the player on foot
        log::SetLeast(log::Level::Warning);
        std::filesystem::path folder = std::filesystem::temp_directory_path() / "lanora-benchmark-town";
        std::filesystem::remove_all(folder);  // what the last run saved stands there otherwise
        SetDataFolder(folder.string());
        world.LoadScene("Town");
        world.Run(1);
        EventManager::Instance()->alwaysActive = false;
        EventManager::Instance()->ActivateManager(false);  // a bomb's page would lie over the picture
        if (stations == 0) return;
        Furnish(world, stations);
        CustomerSpawnerScript::Instance()->maxCustSpawnInARow = {40, 40};
        for (int seconds = 0; seconds < 90; ++seconds) {
            world.Run(1);
            playing = 0;
            for (const auto& station : LanoraManager::Instance()->Stations(StationKind::PC)) {
                if (station->State() == PCState::WaitBilling) station->AcceptBilling();
                playing += station->State() == PCState::InUse;
            }
        }
    }
    World world;
    int playing = 0;
};

void TownFrame(benchmark::State& state) {
    Evening evening(int(state.range(0)));
    for (auto _ : state) evening.world.Frame(kFrame);
    state.counters["playing"] = evening.playing;
    state.counters["times real time"] =
        benchmark::Counter(double(kFrame) * double(state.iterations()), benchmark::Counter::kIsRate);
}
BENCHMARK(TownFrame)->Arg(0)->Arg(40)->Unit(benchmark::kMillisecond)->Iterations(600);

/// The same evening from the hall's far corner, with all buttons of the screen.
void HallIsDrawn(benchmark::State& state) {
    Evening evening(int(state.range(0)));
    Display::Options options;
    options.window = false;
    std::unique_ptr<Display> display = Display::Open(options);
    if (!display) return state.SkipWithError("no display");
    Camera::Main()->SetEnabled(false);
    Ref<Camera> camera = evening.world.Create("Corner")->Add<Camera>();
    camera->order = 1000;
    Ref<Object> venue = evening.world.Find("Venue");
    camera->object()->SetPose(venue->ToWorld({8.5f, 2.4f, -8}), venue->Rotation() * FromEuler({14, -50, 0}));
    DrawFrames(state, evening.world, *display, [&] { evening.world.Frame(kFrame); });
}
BENCHMARK(HallIsDrawn)->Arg(0)->Arg(40)->Unit(benchmark::kMillisecond)->UseRealTime()->MeasureProcessCPUTime()->Iterations(300);

/// What players see most, with all buttons: where each view stands, its directions, and whether it is night.
const struct {
    const char* name;
    Vec3 at;
    float yaw;
    bool night;
} kViews[] = {{"street", {-20, 2, 1.5f}, 80, false}, {"street at night", {-20, 2, 1.5f}, 80, true},
              {"old town", {24, 2, 20}, 0, false},  {"from the beach", {95, 2, 0}, -90, false},
              {"from the balcony", {0, 5.6f, 9}, 180, false}, {"south field", {0, 2, -58}, 0, false}};

void TownIsDrawn(benchmark::State& state) {
    const auto& view = kViews[state.range(0)];
    Evening evening(0);
    Display::Options options;
    options.window = false;
    std::unique_ptr<Display> display = Display::Open(options);
    if (!display) return state.SkipWithError("no display");
    if (view.night) DayNightManager::Instance()->SetTime(21);
    float reach = Camera::Main()->farClip;
    Camera::Main()->SetEnabled(false);
    Ref<Camera> camera = evening.world.Create("Eye")->Add<Camera>();
    camera->order = 1000;
    camera->farClip = reach;
    camera->object()->SetPose(view.at, FromEuler({0, view.yaw, 0}));
    state.SetLabel(view.name);
    DrawFrames(state, evening.world, *display, [&] { evening.world.Frame(kFrame); });
}
BENCHMARK(TownIsDrawn)->DenseRange(0, std::size(kViews) - 1)->Unit(benchmark::kMillisecond)->UseRealTime()->MeasureProcessCPUTime()->Iterations(300);

/// The tablet alone, and with the program in which customers stand and breathe.
void CustomersOnCardsAreDrawn(benchmark::State& state) {
    Evening evening(0);
    Display::Options options;
    options.window = false;
    std::unique_ptr<Display> display = Display::Open(options);
    if (!display) return state.SkipWithError("no display");
    Ref<GameUIScreensManager> screens = GameUIScreensManager::Instance();
    screens->OpenTablet(true);
    for (int i = 0; i < 90; ++i) evening.world.Frame(kFrame);
    if (state.range(0)) Ui::Tap(screens->object()->FindDeep("Rating app"));
    for (int i = 0; i < 90; ++i) {
        evening.world.Frame(kFrame);
        display->Present();
    }
    for (auto _ : state) {
        evening.world.Frame(kFrame);
        display->Present();
    }
    state.counters["calls"] = evening.world.Get<Renderer>().LastCounts().calls;
}
BENCHMARK(CustomersOnCardsAreDrawn)->DenseRange(0, 1)->Unit(benchmark::kMillisecond)->UseRealTime()->MeasureProcessCPUTime()->Iterations(100);

}  // namespace
