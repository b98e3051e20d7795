// The scene as a bird sees it on a bright day, whatever the hour. It is drawn when it is asked for and then kept, so
// that a map on the screen costs no more than any other picture.
#pragma once

#include "engine/World.h"
#include "engine/physics/Layers.h"

namespace engine {
class Texture;
}
using namespace engine;

class MapPicture : public Component {
    COMPONENT(MapPicture, Component);

  public:
    Vec2 lowerLeft{-100}, upperRight{100};  ///< x and z of the corners
    float pixelsPerMetre = 8;
    float height = 80;                      ///< metres from which it looks down
    Vec3 sunAngles{50, -38, 0};             ///< degrees
    LayerMask sees{layer::kDefault};

    /// Draws it anew. Without a display there is none.
    void Take();
    const std::shared_ptr<Texture>& Get();
    Vec2 Size() const { return upperRight - lowerLeft; }

  private:
    std::shared_ptr<Texture> texture;
};
