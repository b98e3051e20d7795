/*
 * Replays an emitter whenever a countdown runs out and refills it from the interval; the first
 * play comes one interval after the start.
 */
#include "world/paint/ParticleLoopInterval.h"

#include "engine/render/ParticleEmitter.h"

DESCRIBE(ParticleLoopInterval) { FIELDS(particle, interval); }

void ParticleLoopInterval::OnUpdate() {
    if (_counter <= 0) return;
    _counter -= Time::Delta();
    if (_counter > 0) return;
    _counter = interval;
    if (particle) particle->Play();
}
