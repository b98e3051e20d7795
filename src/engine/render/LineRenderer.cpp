#include "engine/render/LineRenderer.h"

#include "engine/Time.h"
#include "engine/render/Shown.h"

namespace engine {

DESCRIBE(LineRenderer) {
    FIELDS(points, inWorld, closed, color, endColor, width, endWidth, texture, tile, lit);
}
DESCRIBE(Trail) {
    FIELDS(seconds, spacing, emitting);
    OPERATIONS(Clear);
}

void LineRenderer::OnEnabled() { Shown::Add(Shown::Get().lines, this); }
void LineRenderer::OnDisabled() { Shown::Remove(Shown::Get().lines, this); }

void Trail::Clear() {
    points.clear();
    ages_.clear();
}

// The newest point is the first and moves with the object until it is far enough from the one before.
void Trail::OnLateUpdate() {
    for (float& age : ages_) age += Time::Delta();
    while (!ages_.empty() && ages_.back() > seconds) {
        ages_.pop_back();
        points.pop_back();
    }
    if (!emitting) return;
    Vec3 here = object()->Position();
    if (points.size() < 2 || Distance(points[1], here) >= spacing) {
        points.insert(points.begin(), here);
        ages_.insert(ages_.begin(), 0);
    } else {
        points.front() = here;
        ages_.front() = 0;
    }
}

}  // namespace engine
