// A boss and eight thugs around the player, drawn with all buttons.
#include <filesystem>

#include "Drawing.h"
#include "combat/BossBaseClass.h"
#include "combat/EnemyPreman.h"
#include "engine/Log.h"
#include "engine/Preferences.h"
#include "player/PlayerHealthSystem.h"
#include "player/PlayerScript.h"
#include "quests/QuestManager.h"

namespace {

void FightIsDrawn(benchmark::State& state) {
    QuestManager::newGamesAreTaught = false;  // the first day keeps the venue shut and the player on foot
    log::SetLeast(log::Level::Warning);
    std::filesystem::path folder = std::filesystem::temp_directory_path() / "lanora-benchmark-fight";
    // The folder has a fixed name, so data of an earlier run would still lie in it; it is emptied
    // before a world exists that could read it.
    std::filesystem::remove_all(folder);
    SetDataFolder(folder.string());
    World world;
    world.LoadScene("Town");
    world.Run(1);
    Display::Options options;
    options.window = false;
    std::unique_ptr<Display> display = Display::Open(options);
    if (!display) return state.SkipWithError("no display");
    const Vec3 here{0, 1, -50};
    PlayerScript::Instance()->TeleportPlayer(here, Vec3(0), true, false);
    // Thug 0 stands at (-5, 0, -46) and thug 7 at (4.1, 0, -45): the -1 takes away the height of
    // `here`.
    auto at = [&](int i) { return here + Vec3(1.3f * float(i) - 5, -1, 4 + float(i % 3)); };
    for (int i = 0; i < 8; ++i) {
        Ref<Object> spot = world.Create("Spot");
        spot->SetPosition(at(i));
        Ref<EnemyPreman> thug = world.Copy(Asset<Template>("combat/thug"), spot->Position(), spot->Rotation())->Get<EnemyPreman>();
        thug->Spawn(spot, nullptr);
        thug->Punched(false);
    }
    // Place 4 moved on by 3 is (0.2, 0, -42), behind the thugs as seen from the player.
    world.Copy(Asset<Template>("combat/boss-frog"), at(4) + Vec3(0, 0, 3), Quat(1, 0, 0, 0))->Get<BossBaseClass>()->InitializeEnemy(false);
    DrawFrames(state, world, *display, [&] {
        // Set before each frame, so that blows can't add up over the 120 frames of warm-up and the
        // 300 that are measured.
        PlayerScript::Instance()->playerHealth->SetHealthPoint(100);
        world.Frame(kFrame);
    });
}
BENCHMARK(FightIsDrawn)->Unit(benchmark::kMillisecond)->UseRealTime()->MeasureProcessCPUTime()->Iterations(300);

}  // namespace
