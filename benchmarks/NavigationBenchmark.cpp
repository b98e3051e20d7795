/*
 * Times three jobs of Navigation: building a town's surface, guiding many agents, and finding one
 * long path. MakeTown only places colliders and a NavSurface. TownBegins then calls Rebuild
 * itself, while the other two run a frame before they ask for places or paths.
 */
#include <benchmark/benchmark.h>

#include "engine/Random.h"
#include "engine/World.h"
#include "engine/navigation/NavAgent.h"
#include "engine/navigation/NavSurface.h"
#include "engine/physics/Collider.h"

using namespace engine;

namespace {

/// A town of 200 x 200 m: blocks of houses with streets between them, and clutter in the streets.
void MakeTown(World& world) {
    auto box = [&](Vec3 center, Vec3 size, float yaw = 0) {
        Ref<Object> object = world.Create("Box");
        object->SetPose(center, FromEuler({0, yaw, 0}));
        object->Add<BoxCollider>()->SetSize(size);
    };
    // One thick and centred at -0.5, so the ground's top lies at 0.
    box({0, -0.5f, 0}, {200, 1, 200});
    // Nine by nine blocks with middles from -88 to 88: houses 14 wide and 22 apart leave streets
    // of 8.
    for (int x = -4; x < 5; ++x) {
        for (int z = -4; z < 5; ++z) {
            Vec3 middle{float(x) * 22, 0, float(z) * 22};
            box(middle + Vec3(0, 2, 0), {14, 4, 14});
            for (int i = 0; i < 12; ++i) {
                // The house ends 7 from the middle and the next begins at 15, so clutter at 9
                // stands in the street.
                box(middle + Vec3(Random::Range(-11.f, 11.f), 0.5f, Random::Chance(0.5f) ? 9.f : -9.f),
                    {Random::Range(0.2f, 1.5f), 1, Random::Range(0.2f, 1.f)}, Random::Range(0.f, 90.f));
            }
        }
    }
    world.Create("Ground")->Add<NavSurface>()->size = {200, 6, 200};
}

Vec3 SomewhereIn(float reach) {
    // Draws again until Sample finds a place, and doesn't return while there is none: reach must
    // take in ground that can be walked on.
    for (;;) {
        Vec3 point{Random::Range(-reach, reach), 0, Random::Range(-reach, reach)};
        if (auto place = Navigation::Sample(point, 1)) return *place;
    }
}

/// The first frame of a scene. Each round builds another town, since tiles made once are kept.
void TownBegins(benchmark::State& state) {
    uint64_t seed = 0;
    for (auto _ : state) {
        state.PauseTiming();
        auto world = std::make_unique<World>();
        // Seeds 1, 2, 3 and so on: towns differ between rounds but come in the same order in each
        // run.
        Random::Seed(++seed);
        MakeTown(*world);
        state.ResumeTiming();
        Navigation::Rebuild();
        state.PauseTiming();
        // Ended here by hand, since at the end of the round its teardown would be timed.
        world = nullptr;
        state.ResumeTiming();
    }
}
BENCHMARK(TownBegins)->Unit(benchmark::kMillisecond);

/// Sixty people walk about, each sent anew twice a second, as characters of the game are.
void SixtyAgents(benchmark::State& state) {
    World world;
    MakeTown(world);
    world.Frame(0.02f);
    float reach = float(state.range(0));
    std::vector<Ref<NavAgent>> agents;
    std::vector<Vec3> targets;
    for (int i = 0; i < 60; ++i) {
        Ref<Object> object = world.Create("Walker");
        object->SetPosition(SomewhereIn(reach));
        agents.push_back(object->Add<NavAgent>());
        agents.back()->priority = Random::Range(0, 99);
        targets.push_back(SomewhereIn(reach));
    }
    Navigation& navigation = world.Get<Navigation>();
    size_t frame = 0;
    for (auto _ : state) {
        // Frame 0 takes agents 0 and 30, frame 1 takes 1 and 31: each has its turn every 30
        // frames.
        for (size_t i = frame++ % 30; i < agents.size(); i += 30) {
            if (agents[i]->HasArrived()) targets[i] = SomewhereIn(reach);
            agents[i]->SetDestination(targets[i]);
        }
        // The frame itself isn't counted, only the new destinations and BeforeUpdates.
        state.PauseTiming();
        world.Frame(1.f / 60);
        state.ResumeTiming();
        navigation.BeforeUpdates();
    }
}
BENCHMARK(SixtyAgents)->Arg(15)->Arg(95)->Unit(benchmark::kMicrosecond);

/// The longest way across the town.
void PathAcrossTown(benchmark::State& state) {
    World world;
    MakeTown(world);
    world.Frame(0.02f);
    // Both ends lie outside the outermost houses, which reach to 95, and still on the ground,
    // which ends at 100.
    for (auto _ : state) benchmark::DoNotOptimize(Navigation::FindPath({-97, 0, -97}, {97, 0, 97}));
}
BENCHMARK(PathAcrossTown)->Unit(benchmark::kMicrosecond);

}  // namespace
