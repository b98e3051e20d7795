/*
 * PaintLines walks a shared list of plain pointers, which a line joins when enabled and leaves
 * when disabled.
 */
#include "engine/render/LineRenderer.h"

#include "engine/render/Shown.h"

namespace engine {

DESCRIBE(LineRenderer) {
    FIELDS(points, inWorld, closed, color, endColor, width, endWidth, texture, tile, lit);
}

void LineRenderer::OnEnabled() { Shown::Add(Shown::Get().lines, this); }
void LineRenderer::OnDisabled() { Shown::Remove(Shown::Get().lines, this); }

}  // namespace engine
