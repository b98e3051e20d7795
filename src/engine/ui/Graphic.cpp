/*
 * Turns alignments into shares and stamps the colour for all graphics.
 */
#include "engine/ui/Graphic.h"

#include "engine/ui/Stamp.h"

namespace engine {

DESCRIBE(Graphic) {
    FIELDS(color, blocksPointer);
    OPERATIONS(SetColor, SetAlpha);
}

Vec2 AlignShare(Align align) {
    // Right is 5: column 2, row 1, so {1, 0.5}.
    return {float(int(align) % 3) * 0.5f, 1 - float(int(align) / 3) * 0.5f};
}

void Graphic::AddTo(Stamp& stamp) const {
    stamp.Add(static_cast<const Color&>(color));
}

}  // namespace engine
