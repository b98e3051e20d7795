/*
 * Checks how a camera maps between world and screen, which camera counts as the main one, which
 * level of detail a height selects, and how particle effects start, fill up and end. Both suites
 * use the plain test world, make one or a few objects and then compare results against numbers
 * worked out by hand. The particle tests depend on time passing through Frame and Run, so their
 * durations, rates and lives have to be changed together.
 */
#include "engine/render/Camera.h"

#include <glm/geometric.hpp>

#include "TestWorld.h"
#include "engine/Random.h"
#include "engine/render/DetailLevels.h"
#include "engine/render/ParticleEmitter.h"
#include "engine/render/Texture.h"

namespace {

using CameraTest = TestWorld;

TEST_F(CameraTest, PointsOnTheScreenAndInTheWorldMatch) {
    Ref<Camera> camera = Make<Camera>("Camera");
    camera->object()->SetPose({3, 2, -5}, FromEuler({20, 130, 0}));
    camera->SetTarget(Texture::CreateTarget(800, 400));
    for (bool orthographic : {false, true}) {
        for (Vec4 viewport : {Vec4(0, 0, 1, 1), Vec4(0.5f, 0.25f, 0.5f, 0.5f)}) {
            camera->orthographic = orthographic;
            camera->viewport = viewport;
            // A point straight ahead must land in the middle of the viewport, whatever the
            // projection. For the second viewport that is (0.5 + 0.25) * 800 = 600 and (0.25 +
            // 0.25) * 400 = 200. The z of the result is the distance along the view, here 7.
            Vec3 middle = camera->WorldToScreen(camera->object()->ToWorld({0, 0, 7}));
            EXPECT_NEAR(middle.x, (viewport.x + viewport.z / 2) * 800, 0.1f);
            EXPECT_NEAR(middle.y, (viewport.y + viewport.w / 2) * 400, 0.1f);
            EXPECT_NEAR(middle.z, 7, 0.001f);
            for (Vec3 local : {Vec3(1, 2, 6), Vec3(-2, 0.5f, 3)}) {
                Vec3 point = camera->object()->ToWorld(local), seen = camera->WorldToScreen(point);
                EXPECT_EQ(seen.x > middle.x, local.x > 0);
                EXPECT_EQ(seen.y > middle.y, local.y > 0);
                EXPECT_LT(Distance(camera->ScreenToWorld(Vec2(seen), seen.z), point), 0.001f);
                Ray ray = camera->ScreenToRay(Vec2(seen));
                // The dot product is the distance along the ray, which holds just as long as the
                // direction has length 1.
                EXPECT_LT(Distance(ray.At(glm::dot(point - ray.origin, ray.direction)), point), 0.001f);
            }
        }
    }
    EXPECT_LT(camera->WorldToScreen(camera->object()->ToWorld({0, 0, -4})).z, 0);
}

TEST_F(CameraTest, TheMainOneIsTaggedOrOnTop) {
    EXPECT_FALSE(Camera::Main());
    Ref<Camera> low = Make<Camera>("Low"), high = Make<Camera>("High"), map = Make<Camera>("Map");
    high->order = 1;
    map->order = 2;
    // A camera that draws into a texture doesn't compete: the map has the highest order and still
    // loses to "High".
    map->SetTarget(Texture::CreateTarget(8, 8));
    EXPECT_EQ(Camera::Main(), high);
    // The tag beats the order, but not for an inactive object, as the last check shows.
    low->object()->tag = "MainCamera";
    EXPECT_EQ(Camera::Main(), low);
    low->object()->SetActive(false);
    EXPECT_EQ(Camera::Main(), high);
}

TEST_F(CameraTest, DetailFollowsTheHeightOnTheScreen) {
    Ref<DetailLevels> group = Make<DetailLevels>("Group");
    // Each number is the smallest height at which its level still applies: 0.5 gives level 0, 0.49
    // gives 1, and anything below 0.01 gives -1, nothing at all.
    group->SetLevels({{0.5f, {}}, {0.1f, {}}, {0.01f, {}}});
    struct Case {
        float height;
        int level;
    };
    for (auto [height, level] : {Case{0.9f, 0}, {0.5f, 0}, {0.49f, 1}, {0.05f, 2}, {0.009f, -1}}) {
        EXPECT_EQ(group->LevelFor(height), level) << height;
    }
}

using ParticleTest = TestWorld;

TEST_F(ParticleTest, AnEffectRunsOutAndTellsSo) {
    auto effect = std::make_shared<ParticleEffect>();
    effect->duration = 0.5f;
    effect->rate = 20;
    effect->life = Span(1);
    effect->bursts = {{}};
    effect->bursts[0].count = 30;
    effect->most = 35;
    Ref<ParticleEmitter> emitter = Make<ParticleEmitter>("Smoke");
    emitter->effect = Asset<ParticleEffect>(effect);
    emitter->destroyWhenDone = true;
    int done = 0;
    emitter->onDone.Add(emitter.Get(), [&] { ++done; });

    // Notes which value comes next and rewinds. If the emitter drew from the game's random
    // numbers, the later value would differ.
    Random::Seed(7);
    float expected = Random::Value();
    Random::Seed(7);
    Frame(2);
    EXPECT_GE(emitter->Count(), 30);
    // 30 from the burst and about 20 * 0.4 = 8 from the rate would exceed the limit of 35.
    Run(0.4f);
    EXPECT_EQ(emitter->Count(), 35) << "no more than the most";
    EXPECT_EQ(Random::Value(), expected) << "pictures never change the game";
    // The 0.5 seconds of emission are over, yet particles that live for 1 second remain, so the
    // end isn't told yet.
    Run(0.3f);
    EXPECT_FALSE(emitter->IsPlaying());
    EXPECT_EQ(done, 0);
    // The last particle is gone after about 1.5 seconds; by now about 1.9 have passed.
    Run(1.2f);
    EXPECT_EQ(done, 1);
    EXPECT_FALSE(emitter);
}

TEST_F(ParticleTest, EmissionCanPauseWithinALoop) {
    auto effect = std::make_shared<ParticleEffect>();
    effect->loop = true;
    effect->duration = 0.3f;
    effect->life = Span(0.2f);
    effect->rate = 50;
    Ref<ParticleEmitter> emitter = Make<ParticleEmitter>("Steam");
    emitter->effect = Asset<ParticleEffect>(effect);
    // A rate of 50 and a life of 0.2 keep about 10 particles alive.
    Run(2);
    EXPECT_GT(emitter->Count(), 5);
    emitter->SetEmission(false);
    // Longer than a particle lives, so all are gone, while the looping effect itself plays on.
    Run(0.5f);
    EXPECT_EQ(emitter->Count(), 0);
    EXPECT_TRUE(emitter->IsPlaying());
    emitter->SetEmission(true);
    Run(0.5f);
    EXPECT_GT(emitter->Count(), 5);
}

}  // namespace
