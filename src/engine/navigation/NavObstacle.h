// Something that characters walk round. While it rests it cuts a hole into the ground, so that paths lead
// round it; while it moves, or when it doesn't carve, agents that come near steer past it.
#pragma once

#include "engine/Component.h"

namespace engine {

class NavObstacle : public Component {
    COMPONENT(NavObstacle, Component);

  public:
    CLASS_ENUM(Shape, Box, Cylinder);
    Shape shape = Shape::Box;
    Vec3 center{0};  ///< in the object's own space
    Vec3 size{1};    ///< a cylinder is size.x wide and size.y high
    bool carves = true;

    /// Metres per second, as it moved in the last frame.
    Vec3 Velocity() const { return velocity_; }

  protected:
    void OnEnabled() override;
    void OnDisabled() override;

  private:
    friend class NavCrowd;
    friend class NavMesh;
    Vec3 velocity_{0};
};

}  // namespace engine
