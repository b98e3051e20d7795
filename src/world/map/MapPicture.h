// The scene as a bird sees it on a bright day, whatever the hour. It is drawn strip by strip, one a frame, and then kept,
// so that a map on the screen costs no more than any other picture.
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
    float pixelsPerMetre = 6;
    float height = 80;                      ///< metres from which it looks down
    Vec3 sunAngles{50, -38, 0};             ///< degrees
    LayerMask sees{layer::kDefault};

    /// Draws it anew, for when the scene has changed its looks.
    void Take();
    /// The last one that is whole; null before there is one, and always without a display.
    const std::shared_ptr<Texture>& Get() const { return whole_; }
    Vec2 Size() const { return upperRight - lowerLeft; }

  private:
    void OnStarted() override { Take(); }
    void OnUpdate() override;
    void DrawStrip(int index);

    std::shared_ptr<Texture> whole_, next_;
    int drawn_ = 0;  ///< strips of the next one
};
