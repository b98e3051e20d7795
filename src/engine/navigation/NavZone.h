// A box in which the ground is of another kind: dearer to cross (a street), for some only, or closed.
#pragma once

#include "engine/Component.h"

namespace engine {

class NavZone : public Component {
    COMPONENT(NavZone, Component);

  public:
    Vec3 center{0};  ///< in the object's own space, which may be turned about the upright axis
    Vec3 size{1};
    int area = 1;         ///< the kind, from 1 to 15; its cost is set with Navigation::SetAreaCost
    bool closed = false;  ///< nobody walks here

  protected:
    void OnEnabled() override;
    void OnDisabled() override;
};

}  // namespace engine
