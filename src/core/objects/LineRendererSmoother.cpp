/*
 * Draws a curve between two objects by sampling it into points for the line renderer. Both objects
 * must be set; `midPoint` is optional and merely moved along.
 */
#include "core/objects/LineRendererSmoother.h"

DESCRIBE(LineRendererSmoother) {
    FIELDS(startPoint, midPoint, endPoint, lineRenderer, vertexCount);
}

void LineRendererSmoother::SetSmoothLine(const Ref<Object>& partPoint, const Ref<Object>& tablePoint) {
    constexpr float kRaised = 0.75f;  // metres
    startPoint = partPoint;
    endPoint = tablePoint;
    Vec3 start = startPoint->Position(), end = endPoint->Position();
    Vec3 middle = (start + end) / 2.f + kUp * kRaised;
    if (midPoint) midPoint->SetPosition(middle);
    std::vector<Vec3> points;
    for (float t = 0; t <= 1; t += 1 / vertexCount) {
        // Nested Lerps make a quadratic Bezier curve. It doesn't reach `middle`: at t = 0.5 it is
        // raised by half of 0.75, 0.375.
        points.push_back(Lerp(Lerp(start, middle, t), Lerp(middle, end, t), t));
    }
    lineRenderer->SetPoints(points);
}
