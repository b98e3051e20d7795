// Draws a model as an icon: seen from the front, a little from the right and above, on nothing, with a pale rim. It
// needs no display. Sprites use it when they are given a model's path.
#pragma once

#include "engine/render/Picture.h"

namespace engine {

class Mesh;

/// The model fills a square of that many pixels.
Picture DrawModelPicture(const Mesh& mesh, int size);

}  // namespace engine
