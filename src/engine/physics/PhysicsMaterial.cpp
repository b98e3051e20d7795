/*
 * Describes the four fields of a surface material to the asset system.
 */
#include "engine/physics/PhysicsMaterial.h"

namespace engine {

DESCRIBE(PhysicsMaterial) {
    FIELDS(friction, bounciness, frictionRule, bouncinessRule);
}

}  // namespace engine
