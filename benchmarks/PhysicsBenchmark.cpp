/*
 * Times a whole frame, a ray and a sphere cast in a crowded street. Each benchmark builds its own
 * Street, whose constructor lets everything settle before the clock starts. StreetFrame then moves
 * the people by Walk before each frame, while the casts leave the world as it is.
 */
#include <benchmark/benchmark.h>

#include "engine/Random.h"
#include "engine/Time.h"
#include "engine/World.h"
#include "engine/physics/Physics.h"
#include "engine/physics/RigidBody.h"

using namespace engine;

namespace {

Vec3 Somewhere(float height = 0) { return {Random::Range(-50.f, 50.f), height, Random::Range(-50.f, 50.f)}; }

/// A street: 2,000 things of which 200 can be pushed, 200 trigger volumes, and 60 people who walk about.
struct Street {
    World world;
    std::vector<Ref<Object>> people;

    Street() {
        // A fixed seed comes before the first place is drawn, so the benchmarks get the same
        // street.
        Random::Seed(1);
        auto box = [&](Vec3 at, Vec3 size) {
            Ref<Object> object = world.Create("Box");
            object->SetPosition(at);
            Ref<BoxCollider> collider = object->Add<BoxCollider>();
            collider->SetSize(size);
            return collider;
        };
        // The ground reaches to 60 each way and things are placed within 50, so none starts beyond
        // its edge.
        box({0, -0.5f, 0}, {120, 1, 120});
        for (int i = 0; i < 1800; ++i) box(Somewhere(0.5f), {0.5f, 1, 0.5f});
        for (int i = 0; i < 200; ++i) box(Somewhere(3), Vec3(0.3f))->object()->Add<RigidBody>();
        // Two high and centred at 1, these reach from the ground to 2, where the people walk.
        for (int i = 0; i < 200; ++i) box(Somewhere(1), {4, 2, 4})->SetTrigger(true);
        for (int i = 0; i < 60; ++i) {
            Ref<Object> person = world.Create("Person");
            person->SetPosition(Somewhere(1));
            person->Add<CapsuleCollider>()->SetRadius(0.3f);
            person->Add<RigidBody>()->SetKinematic(true);
            people.push_back(person);
        }
        world.Run(5);  // until everything lies still
    }
    void Walk() {
        for (Ref<Object>& person : people) {
            person->Rotate({0, Random::Range(-5.f, 5.f), 0});
            // At 60 frames a second this makes 1.2 a second.
            person->Translate(person->Forward() * 0.02f);
        }
    }
};

void StreetFrame(benchmark::State& state) {
    Street street;
    for (auto _ : state) {
        street.Walk();
        street.world.Frame(1.f / 60);
    }
}
BENCHMARK(StreetFrame)->Unit(benchmark::kMicrosecond);

void StreetRay(benchmark::State& state) {
    Street street;
    // Drawing the two random places is timed along with the cast.
    for (auto _ : state) benchmark::DoNotOptimize(Physics::CastRay(Somewhere(1), Somewhere(), 4));
}
BENCHMARK(StreetRay);

void StreetSphere(benchmark::State& state) {
    Street street;
    for (auto _ : state) benchmark::DoNotOptimize(Physics::CastSphere(Somewhere(2), 0.5f, {0, -1, 0}, 4));
}
BENCHMARK(StreetSphere);

}  // namespace
