// Lines and particles: made of small pieces that turn to the camera each frame.
#pragma once

#include "engine/render/Batches.h"
#include "engine/render/Camera.h"
#include "engine/render/Painter.h"
#include "engine/render/Shown.h"

namespace engine {

/// `light` is what falls on things that don't shine by themselves.
void PaintLines(Painter& painter, const Shown& shown, const Camera& camera, Color light);
void PaintParticles(Painter& painter, const Shown& shown, const Camera& camera, Color light);
/// Particles that are small models join the other models.
void AddParticleModels(Batches& batches, const Shown& shown, const Camera& camera);

}  // namespace engine
