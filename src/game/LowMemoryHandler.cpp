/*
 * Answers the device's low-memory signal by unloading unused assets, at most once in ten seconds.
 */
#include "game/LowMemoryHandler.h"

#include "engine/Time.h"
#include "platform/Application.h"

static constexpr double kLeastBetween = 10;  // real seconds
// Starts at -10 so that even a signal at time 0 passes: 0 - (-10) is not less than 10.
static engine::PerWorld<double> lastUnloadTime{-kLeastBetween};

void LowMemoryHandler::Init() {
    engine::Application::Get().onLowMemory.RemoveAll(nullptr);
    engine::Application::Get().onLowMemory.Add(nullptr, [] { OnLowMemory(); });
}

void LowMemoryHandler::OnLowMemory() {
    if (engine::Time::RealNow() - *lastUnloadTime < kLeastBetween) return;
    lastUnloadTime = engine::Time::RealNow();
    engine::Assets::UnloadUnused();
}
