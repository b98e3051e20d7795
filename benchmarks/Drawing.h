// Frames drawn at 1280 x 720 and what they cost. On a shared machine the wall clock tells little: look at the counters.
//     median, slowest 1%    milliseconds from one picture to the next, with no limit
//     busy ms               processor time of all threads a frame: median; "busy 1%" that of the slowest
//     main ms               that of the game's own thread, which also moves all vertices where there is no graphics card
// The clock of the town runs, and with it the sun: many frames are needed to see what it costs.
// PICTURE=file keeps the last picture.
#pragma once

#include <benchmark/benchmark.h>

#include <ctime>

#include <algorithm>
#include <cmath>
#include <cstdlib>
#include <string>
#include <utility>
#include <vector>

#include "engine/World.h"
#include "engine/render/Display.h"
#include "engine/render/Quality.h"
#include "engine/render/Renderer.h"

constexpr float kFrame = 1.f / 60;

/// Milliseconds of each frame by one of the system's clocks.
class FrameTimes {
  public:
    explicit FrameTimes(clockid_t clock) : clock_(clock), last_(Now()) {}
    void Next() {
        const double now = Now();
        times_.push_back(now - std::exchange(last_, now));
    }
    /// That which so large a share of the frames stay below.
    double Below(double share) {
        std::sort(times_.begin(), times_.end());
        return times_.empty() ? 0 : times_[size_t(std::ceil(double(times_.size() - 1) * share))];
    }

  private:
    double Now() const {
        timespec now{};
        clock_gettime(clock_, &now);
        return double(now.tv_sec) * 1000 + double(now.tv_nsec) / 1e6;
    }
    clockid_t clock_;
    double last_;
    std::vector<double> times_;
};

/// `frame` does one frame; it is drawn here. The first ones aren't measured: until all shadows are at rest.
template <class Frame>
void DrawFrames(benchmark::State& state, engine::World& world, engine::Display& display, Frame frame, int before = 120) {
    auto draw = [&] {
        frame();
        display.Present();
    };
    for (int i = 0; i < before; ++i) draw();
    engine::Quality::Current().frameLimit = 0;
    FrameTimes clock(CLOCK_MONOTONIC), busy(CLOCK_PROCESS_CPUTIME_ID), main(CLOCK_THREAD_CPUTIME_ID);
    for (auto _ : state) {
        draw();
        clock.Next(), busy.Next(), main.Next();
    }
    state.counters["median"] = clock.Below(0.5);
    state.counters["slowest 1%"] = clock.Below(0.99);
    state.counters["busy ms"] = busy.Below(0.5);
    state.counters["busy 1%"] = busy.Below(0.99);
    state.counters["main ms"] = main.Below(0.5);
    engine::Renderer::Counts counts = world.Get<engine::Renderer>().LastCounts();
    state.counters["things"] = counts.things;
    state.counters["triangles"] = counts.triangles;
    state.counters["calls"] = counts.calls;
    if (const char* file = std::getenv("PICTURE")) display.SavePng(file);
}
