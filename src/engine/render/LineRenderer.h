// A line through points: cables, a fishing line.
#pragma once

#include <vector>

#include "engine/Component.h"
#include "engine/render/Material.h"

namespace engine {

class LineRenderer : public Component {
    COMPONENT(LineRenderer, Component);

  public:
    std::vector<Vec3> points;
    bool inWorld = true;       ///< else the points move with the object
    bool closed = false;       ///< back to the first point
    Paint color;
    std::optional<Paint> endColor;
    float width = 0.03f;       ///< metres
    std::optional<float> endWidth;
    Asset<Texture> texture;    ///< once along its length, or see `tile`
    float tile = 0;            ///< metres that the texture covers before it repeats
    bool lit = false;
    void SetPoints(std::vector<Vec3> value) { points = std::move(value); }

  protected:
    void OnEnabled() override;
    void OnDisabled() override;
};

}  // namespace engine
