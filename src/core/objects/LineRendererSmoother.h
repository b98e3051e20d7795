#pragma once

#include "engine/render/LineRenderer.h"
#include "engine/World.h"

using namespace engine;

/// A cable that hangs in an arc between two points.
class LineRendererSmoother : public Component {
    COMPONENT(LineRendererSmoother, Component);

  public:
    Ref<Object> startPoint, midPoint, endPoint;
    Ref<LineRenderer> lineRenderer;
    float vertexCount = 12;

    void SetSmoothLine(const Ref<Object>& partPoint, const Ref<Object>& tablePoint);
};
