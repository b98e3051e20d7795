// Frames drawn at 1280 x 720 and what they cost. On a shared machine the wall clock tells little: look at the counters.
//     busy ms    processor time of all threads a frame, in the calmest ten frames in a row
//     main ms    that of the game's own thread, which also moves all vertices where there is no graphics card
// PICTURE=file keeps the last picture.
#pragma once

#include <benchmark/benchmark.h>

#include <ctime>

#include <algorithm>
#include <cstdlib>
#include <string>

#include "engine/World.h"
#include "engine/render/Display.h"
#include "engine/render/Renderer.h"

constexpr float kFrame = 1.f / 60;

/// `frame` does one frame; it is drawn here.
template <class Frame>
void DrawFrames(benchmark::State& state, engine::World& world, engine::Display& display, Frame frame) {
    constexpr int kGroup = 10;
    auto time = [](clockid_t clock) {
        timespec now{};
        clock_gettime(clock, &now);
        return double(now.tv_sec) * 1000 + double(now.tv_nsec) / 1e6;
    };
    auto draw = [&] {
        frame();
        display.Present();
    };
    for (int i = 0; i < 120; ++i) draw();  // until all shadows are at rest
    double busy = 1e9, main = 1e9;
    double busyThen = time(CLOCK_PROCESS_CPUTIME_ID), mainThen = time(CLOCK_THREAD_CPUTIME_ID);
    int frames = 0;
    for (auto _ : state) {
        draw();
        if (++frames % kGroup) continue;
        double busyNow = time(CLOCK_PROCESS_CPUTIME_ID), mainNow = time(CLOCK_THREAD_CPUTIME_ID);
        busy = std::min(busy, (busyNow - busyThen) / kGroup);
        main = std::min(main, (mainNow - mainThen) / kGroup);
        busyThen = busyNow;
        mainThen = mainNow;
    }
    state.counters["busy ms"] = busy;
    state.counters["main ms"] = main;
    engine::Renderer::Counts counts = world.Get<engine::Renderer>().LastCounts();
    state.counters["things"] = counts.things;
    state.counters["triangles"] = counts.triangles;
    state.counters["calls"] = counts.calls;
    if (const char* file = std::getenv("PICTURE")) display.SavePng(file);
}
