// Lines and particles: made of small pieces that turn to the camera each frame.
#pragma once

#include <functional>

#include "engine/render/Batches.h"
#include "engine/render/Camera.h"
#include "engine/render/Painter.h"
#include "engine/render/Shown.h"

namespace engine {

/// `light` is what falls on things that don't shine by themselves.
void PaintLines(Painter& painter, const Shown& shown, const Camera& camera, Color light);
void PaintParticles(Painter& painter, const Shown& shown, const Camera& camera, Color light);
/// Particles that are small models join the other models, those for which `sees` answers true: it is given a middle and
/// how far a box around it reaches.
void AddParticleModels(Batches& batches, const Shown& shown, const Camera& camera,
                       const std::function<bool(Vec3, Vec3)>& sees);

}  // namespace engine
