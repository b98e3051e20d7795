// Draws a model as an icon: seen from the front, a little from the right and above, on nothing, with a pale rim. It
// needs no display. Sprites use it when they are given a model's path.
#pragma once

#include <optional>

#include "engine/Space.h"
#include "engine/render/Picture.h"

namespace engine {

class Mesh;

struct ModelView {
    float yaw = 32, pitch = 24;   ///< degrees that the model is turned for the eye
    std::optional<Bounds> frame;  ///< what fills the picture, in the model's space; all of it when not set
};

/// The model fills a square of that many pixels.
Picture DrawModelPicture(const Mesh& mesh, int size, const ModelView& view = {});

/// Each picture takes milliseconds: a screen full of them shows some now and the others in the next frames.
class PictureTurns {
  public:
    /// Whether this frame has time for one more. Whoever is told no asks again in the next frame.
    static bool Take();
    static int Refused() { return refused_; }  ///< so far

  private:
    static int refused_;
};

}  // namespace engine
