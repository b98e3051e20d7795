// Holds the body of its object to another one, or to the world.
#pragma once

#include <memory>

#include "engine/Component.h"

namespace engine {

class RigidBody;
struct JointState;

/// Fixed: one piece. Ball: turns freely about the anchor, within `bend` and `twist`. Hinge: about `axis` only.
/// Point: the anchors stay together, and nothing else is held.
ENUM(JointKind, Fixed, Ball, Hinge, Point);

class Joint : public Component {
    COMPONENT(Joint, Component);

  public:
    Joint();
    ~Joint() override;

    // Settings; they count from when the joint is enabled.
    JointKind kind = JointKind::Fixed;
    Ref<RigidBody> to;       ///< absent: the world
    Vec3 anchor{0};          ///< on this object, in its own space
    Vec3 axis{1, 0, 0};      ///< of a Hinge; of a Ball, along the limb
    float bend = 45;         ///< Ball: degrees away from the axis
    float twist = 20;        ///< Ball: degrees about the axis, both ways
    float minAngle = -180, maxAngle = 180;  ///< Hinge: degrees from where it was made
    bool collide = false;    ///< the two bodies touch each other

  protected:
    void OnEnabled() override;
    void OnDisabled() override;

  private:
    friend struct JointState;
    std::unique_ptr<JointState> state_;
};

}  // namespace engine
