/*
 * Lists the nine fields in the order in which Material declares them.
 */
#include "engine/render/Material.h"

namespace engine {

DESCRIBE(Material) {
    FIELDS(color, replacesColor, texture, tiling, scroll, glow, additive, doubleSided, throughWalls);
}

}  // namespace engine
