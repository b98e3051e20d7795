/*
 * Times AnimationSystem::AfterUpdates by itself over a crowd in one scene; no world frame runs
 * between the rounds.
 */
#include <benchmark/benchmark.h>

#include "engine/World.h"
#include "engine/animation/AnimationSystem.h"
#include "engine/animation/Animator.h"

using namespace engine;

namespace {

/// Sixty people stand, walk and run, and half of them talk.
void SixtyPeopleMove(benchmark::State& state) {
    World world;
    world.CreateScene("Town");
    for (int i = 0; i < 60; ++i) {
        Ref<Animator> animator = world.Copy(Asset<Template>("characters/crowd-man"))->Get<Animator>();
        // The remainders give 0, 0.5 or 1 to twenty people each, and ten of each twenty talk.
        animator->Set("MoveState", float(i % 3) * 0.5f);
        animator->Set("IsTalking", float(i % 2));
    }
    world.Run(1);
    auto& animation = world.Get<AnimationSystem>();
    for (auto _ : state) animation.AfterUpdates();
}
BENCHMARK(SixtyPeopleMove)->Unit(benchmark::kMillisecond);

}  // namespace
