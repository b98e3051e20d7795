#pragma once

#include "world/map/MapView.h"

/// The ground round the player, in a circle in the corner of the screen.
class Minimap : public MapView {
    COMPONENT(Minimap, MapView);

  public:
    float mapMarkerBoundaryDistanceFromEdge = 1;  ///< metres; a mark that lies further out waits there

  protected:
    void OnUpdate() override;
    std::optional<Vec2> PinAt(Vec2 units, bool isGoal) const override;

  private:
    Vec3 seen_{0};                ///< the player's place and yaw when it was drawn last
    std::optional<Vec3> marked_;
    Ref<MapPicture> map_;
};
