// The clock of the game. Inside a physics step, Delta and Now are those of the fixed steps.
#pragma once

#include <cstdint>

namespace engine {

class Time {
  public:
    static float Delta();       ///< game seconds since the last frame
    static double Now();        ///< game seconds since the world began
    static float RealDelta();   ///< the same, untouched by pause and slow motion
    static double RealNow();
    static int64_t Frame();     ///< frames since the world began
    static constexpr float kFixedDelta = 0.02f;  ///< length of a physics step in game seconds

    static float FixedShare();  ///< how far the frame lies past the last physics step, 0..1 of a step

    /// Game time = real time x pause factor x slow-motion factor.
    static void SetPauseFactor(float factor);  ///< 0 pauses, 1 runs
    static float PauseFactor();
    static void SetSlowMotion(float factor);
    static float SlowMotion();
    static float Scale() { return PauseFactor() * SlowMotion(); }
    static bool IsPaused() { return PauseFactor() == 0; }
};

}  // namespace engine
