/*
 * Draws a connector as three straight strips that meet at two corners.
 */
#include "ui/widgets/ElbowLine.h"

#include <glm/common.hpp>

#include "engine/ui/Sheet.h"
#include "engine/ui/Stamp.h"

DESCRIBE(ElbowLine) {
    FIELDS(width);
}

void ElbowLine::AddTo(Stamp& stamp) const {
    Graphic::AddTo(stamp);
    // Both decide what Draw fills, so the stamp has to hold them too.
    stamp.Add(width).Add(end);
}

void ElbowLine::Draw(Sheet& sheet) const {
    if (end == Vec2(0)) return;
    const Vec2 corners[] = {{0, 0}, {end.x / 2, 0}, {end.x / 2, end.y}, end};
    const float half = width / 2;
    for (int i = 0; i < 3; ++i) {
        // Sorted so that a strip may also run left or down. With an end of (100, 40) and width 8
        // the first one covers (-4, -4) to (54, 4).
        Vec2 from = glm::min(corners[i], corners[i + 1]), to = glm::max(corners[i], corners[i + 1]);
        sheet.Fill({from - half, to + half}, half, color);
    }
}
