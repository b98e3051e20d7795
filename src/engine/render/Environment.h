// The air of a scene: light from the sky and the ground, fog, and the sky itself. The last one enabled counts;
// without any, it is a clear day.
#pragma once

#include "engine/Component.h"
#include "engine/render/Palette.h"

namespace engine {

/// The colours of a sky.
struct SkyColors {
    RECORD(SkyColors);
    Paint top, middle, horizon;
    Paint cloud, cloudShade;
    float stars = 0;
};

class Environment : public Component {
    COMPONENT(Environment, Component);

  public:
    // Light that comes from everywhere: from above, from the sides, from below.
    Paint ambientSky{0.62f, 0.67f, 0.75f};
    Paint ambientEquator{0.74f, 0.73f, 0.74f};
    Paint ambientGround{0.70f, 0.61f, 0.54f};
    float ambientIntensity = 1;

    bool fog = true;
    bool fogFollowsSky = true;  ///< takes the sky's colour at the horizon in place of `fogColor`
    Paint fogColor{0.75f, 0.85f, 0.92f};
    float fogStart = 40, fogEnd = 220;  ///< metres: none before, all after

    SkyColors day;
    SkyColors night;
    float nightShare = 0;   ///< 0 shows the day's sky, 1 the night's
    float cloudiness = 0.5f;
    float cloudSpeed = 0.4f;  ///< degrees a second
    bool sunDisc = true;    ///< where the directional light comes from

    Environment();
    /// The one in force, null when the scene has none.
    static Ref<Environment> Current();

  protected:
    void OnEnabled() override;
    void OnDisabled() override;
};

}  // namespace engine
