/*
 * Times the drawing of a street of simple models without a window. Street owns the display and the
 * world; if no display opens it makes no world and tests as false, so callers have to check it
 * before Frame or Counts. StreetIsDrawn changes the shared Quality for its run and puts it back
 * afterwards. FirstPicture builds a new Street in each round.
 */
#include <benchmark/benchmark.h>

#include <memory>

#include "engine/World.h"
#include "engine/render/Camera.h"
#include "engine/render/Display.h"
#include "engine/render/Environment.h"
#include "engine/render/Light.h"
#include "engine/render/ModelRenderer.h"
#include "engine/render/Quality.h"
#include "engine/render/Renderer.h"

using namespace engine;

namespace {

std::shared_ptr<Model> MakeModel(Shape shape, Vec3 size, const char* color, int parts) {
    auto model = std::make_shared<Model>();
    for (int i = 0; i < parts; ++i) {
        ModelPart part;
        part.shape = shape;
        part.size = size;
        // Parts are stacked: three bricks 0.4 high have their bases at 0, 0.4 and 0.8.
        part.base = Vec3(0, size.y * float(i), 0);
        part.color = color;
        model->parts.push_back(part);
    }
    return model;
}

/// A long street with 1,500 things in view, about 59,000 triangles, sixty of them on the move.
class Street {
  public:
    Street() {
        Display::Options options;
        options.window = false;
        display_ = Display::Open(options);
        // world_ stays null from here on, and Frame and Counts would dereference it.
        if (!display_) return;
        world_ = std::make_unique<World>();
        world_->Create("Air")->Add<Environment>();
        Ref<Light> sun = world_->Create("Sun")->Add<Light>();
        sun->object()->SetEulerAngles({48, -35, 0});
        camera_ = world_->Create("Camera")->Add<Camera>();
        camera_->object()->SetPose({0, 4, -30}, FromEuler({4, 0, 0}));
        Put(MakeModel(Shape::Box, {300, 1, 300}, "pavement", 1), {0, -1, 100});
        const std::shared_ptr<Model> kinds[] = {
            MakeModel(Shape::Box, {0.8f, 0.4f, 0.8f}, "brick", 3),   MakeModel(Shape::Cylinder, {0.5f, 1, 0.5f}, "leaf", 1),
            MakeModel(Shape::Gable, {1, 0.6f, 1}, "coral", 3),       MakeModel(Shape::Cone, {0.8f, 1.5f, 0.8f}, "forest", 1),
            MakeModel(Shape::Capsule, {0.5f, 1, 0.5f}, "butter", 1), MakeModel(Shape::Box, {3, 4, 3}, "mint", 1)};
        for (int i = 0; i < 1500; ++i) {
            // Fifty rows of thirty. Columns run from -14.5 to 14.5 and spread with distance: in
            // row 49 the factor is 2.96, so the outermost stand near 43 on either side, at a depth
            // of 102.5.
            float row = float(i / 30), column = float(i % 30) - 14.5f;
            // Thirty is a multiple of six, so a column has the same kind in every row.
            Ref<Object> thing = Put(kinds[i % 6], {column * (1 + row * 0.04f), 0, row * 2.5f - 20});
            if (i % 25 == 0) walking_.push_back(thing);
        }
    }
    explicit operator bool() const { return display_ != nullptr; }
    void Frame() {
        // They turn on the spot, 2 degrees a frame, so a full turn takes 180 frames.
        for (const Ref<Object>& one : walking_) one->Rotate({0, 2, 0});
        world_->Frame(1.f / 60);
        display_->Present();
    }
    Renderer::Counts Counts() const { return world_->Get<Renderer>().LastCounts(); }

  private:
    Ref<Object> Put(std::shared_ptr<Model> model, Vec3 place) {
        Ref<ModelRenderer> renderer = world_->Create("Thing")->Add<ModelRenderer>();
        renderer->SetModel(Asset<Model>(std::move(model)));
        renderer->object()->SetPosition(place);
        return renderer->object();
    }
    // Declared before world_ and so destroyed after it: the world's things go while the display
    // still exists.
    std::unique_ptr<Display> display_;
    std::unique_ptr<World> world_;
    Ref<Camera> camera_;
    std::vector<Ref<Object>> walking_;
};

/// Frames of 1280 x 720. The argument picks the quality.
void StreetIsDrawn(benchmark::State& state) {
    // This is a copy, while `quality` below refers to the shared settings themselves.
    const Quality before = Quality::Current();
    Quality& quality = Quality::Current();
    const char* const names[] = {"usual", "no effects, hard shadows", "no shadows", "4 samples a pixel", "half resolution"};
    state.SetLabel(names[state.range(0)]);
    // Argument 0 changes nothing; 1 and 2 differ in shadows but both go without effects.
    if (state.range(0) == 1) quality.shadows = ShadowQuality::Hard;
    if (state.range(0) == 2) quality.shadows = ShadowQuality::Off;
    if (state.range(0) == 1 || state.range(0) == 2) quality.effects = false;
    if (state.range(0) == 3) quality.antiAliasing = 4;
    if (state.range(0) == 4) quality.renderScale = 0.5f;
    {
        // The inner block ends the street before the quality is put back.
        Street street;
        if (street) {
            // Left out of the measurement, so that what only the first frames cost doesn't count.
            for (int i = 0; i < 5; ++i) street.Frame();
            for (auto _ : state) street.Frame();
            state.counters["things"] = street.Counts().things;
            state.counters["triangles"] = street.Counts().triangles;
            state.counters["calls"] = street.Counts().calls;
        } else {
            // No return here, since the quality must still be put back for the runs that follow in
            // this process.
            state.SkipWithError("no display");
        }
    }
    quality = before;
}
BENCHMARK(StreetIsDrawn)->DenseRange(0, 4)->Unit(benchmark::kMillisecond)->UseRealTime()->MeasureProcessCPUTime();

/// From nothing to the first picture.
void FirstPicture(benchmark::State& state) {
    for (auto _ : state) {
        // Made and destroyed within the round, so opening the display, building the world and
        // tearing both down are all timed.
        Street street;
        if (!street) return state.SkipWithError("no display");
        street.Frame();
    }
}
BENCHMARK(FirstPicture)->Unit(benchmark::kMillisecond)->UseRealTime()->Iterations(3);

}  // namespace
