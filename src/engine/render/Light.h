// Sun, moon and lamps.
#pragma once

#include "engine/Component.h"
#include "engine/render/Palette.h"

namespace engine {

/// Shines along its object's forward axis (Directional, Spot) or all around (Point).
class Light : public Component {
    COMPONENT(Light, Component);

  public:
    CLASS_ENUM(Kind, Directional, Point, Spot);

    Kind kind = Kind::Directional;
    Paint color{1, 0.94f, 0.82f};
    float intensity = 1;
    float range = 8;        ///< metres; lamps only
    float angle = 70;       ///< degrees from edge to edge; spots only
    bool shadows = true;    ///< the brightest directional light that has them casts them
    /// Corners of the room whose walls keep the lamp's light in, seen from its object; both 0: it shines freely.
    Vec3 roomFrom{0}, roomTo{0};
    bool always = false;    ///< also for players who do without lamps to have more speed
    void SetColor(Paint value) { color = value; }

  protected:
    void OnEnabled() override;
    void OnDisabled() override;
};

}  // namespace engine
