/*
 * Reads and sets the clock kept in the current world's state, with the fixed clock taking over
 * while inFixedStep is set.
 */
#include "engine/Time.h"

#include "engine/Random.h"
#include "engine/Tween.h"
#include "engine/WorldState.h"

namespace engine {

#define STATE (World::Current().state_)

float Time::Delta() { return STATE->inFixedStep ? kFixedDelta : STATE->delta; }
double Time::Now() { return STATE->inFixedStep ? STATE->fixedNow : STATE->now; }
float Time::RealDelta() { return STATE->realDelta; }
double Time::RealNow() { return STATE->realNow; }
int64_t Time::Frame() { return STATE->frame; }
// With unstepped at 0.005 this gives 0.25.
float Time::FixedShare() { return float(STATE->unstepped / kFixedDelta); }
// A negative factor counts as 0, so it can't turn time backwards.
void Time::SetPauseFactor(float factor) { STATE->pause = factor < 0 ? 0 : factor; }
float Time::PauseFactor() { return STATE->pause; }
void Time::SetSlowMotion(float factor) { STATE->slow = factor < 0 ? 0 : factor; }
float Time::SlowMotion() { return STATE->slow; }

}  // namespace engine
