// The part of a scene that characters can walk in. Without one there is no ground to walk on.
#pragma once

#include "engine/Component.h"
#include "engine/physics/Layers.h"

namespace engine {

class NavSurface : public Component {
    COMPONENT(NavSurface, Component);

  public:
    Vec3 center{0};           ///< from the object, along the world's axes
    Vec3 size{100, 20, 100};  ///< what lies higher, roofs say, is never walked on
    /// Still colliders on these layers are ground and walls.
    LayerMask layers{layer::kDefault};

  protected:
    void OnEnabled() override;
    void OnDisabled() override;
};

}  // namespace engine
